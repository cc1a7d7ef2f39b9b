/*
 * Builds paths from the program's own folder, not the working directory.
 */
#include "platform/Assets.h"

#include <QCoreApplication>

QString assetPath(const QString &name) {
    return QCoreApplication::applicationDirPath() + "/assets/" + name;
}
