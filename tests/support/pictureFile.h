#pragma once
#include <QBuffer>
#include <QImage>

// As a server sends it.
inline QByteArray pictureFile(const QImage &picture, const char *format = "png") {
    QByteArray bytes;
    QBuffer buffer(&bytes);
    picture.save(&buffer, format);
    return bytes;
}
