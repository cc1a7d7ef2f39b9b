#pragma once
#include "platform/events/Slot.h"

#include <functional>
#include <QImage>
#include <QUrl>

// Loads a PNG or JPEG from an address. Without a picture, the callback gets a name for what went wrong.
SlotPtr loadPicture(const QUrl &url, std::function<void(const QImage &picture, const QString &failure)> callback);

// No picture when the bytes are damaged or cut off, or when it would be larger than any screen can use.
QImage decodePicture(const QByteArray &bytes);
