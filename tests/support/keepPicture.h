#pragma once
#include <QCoreApplication>
#include <QDir>
#include <QImage>

// In the build folder, for people to look at.
inline void keepPicture(const QImage &picture, const QString &name) {
    const QDir folder(QCoreApplication::applicationDirPath());
    folder.mkpath("pictures");
    picture.save(folder.filePath("pictures/" + name + ".png"));
}
