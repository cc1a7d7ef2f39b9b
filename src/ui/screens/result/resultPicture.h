#pragma once
#include "logic/records/ScreenshotData.h"

class QuizManager;

// A picture of the result, ready to be published.
ScreenshotData resultPicture(const QImage &picture, const QuizManager &quiz);
