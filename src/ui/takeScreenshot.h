#pragma once
#include "platform/display/Node.h"

#include <functional>

// Takes a picture of what a node shows on the stage, with the sound and the flash of a camera. The callback gets it
// once the flash has faded.
void takeScreenshot(Node &source, std::function<void(const QImage &picture)> callback);
