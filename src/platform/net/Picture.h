#pragma once
#include "platform/events/Slot.h"

#include <functional>
#include <QImage>
#include <QUrl>

// Loads a PNG or JPEG from an address. Without a picture, the callback gets a name for what went wrong.
// Where so many pixels are enough for its shorter side, a larger one is shrunk while it is decoded, so that it never
// takes the memory of all of them.
constexpr int AS_IT_IS = 0;
SlotPtr loadPicture(const QUrl &url, std::function<void(const QImage &picture, const QString &failure)> callback,
                    int enough = AS_IT_IS);

// No picture when the bytes are damaged or cut off, or when it would be larger than any screen can use.
QImage decodePicture(const QByteArray &bytes, int enough = AS_IT_IS);
