#pragma once
#include <QImage>

// A picture that is higher is made smaller, as other networks want it.
QImage noHigherThan(int height, const QImage &picture);
