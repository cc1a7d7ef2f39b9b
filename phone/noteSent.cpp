/*
 * Appends one line per call, with line breaks turned into spaces; if the file can't be opened,
 * nothing is noted.
 */
#include "noteSent.h"

#include "platform/World.h"

#include <QFile>

void noteSent(const QString &service, const QString &what) {
    QFile log(World::current().dataFolder + "/phone.log");
    if (log.open(QFile::Append | QFile::Text))
        log.write((service + ": " + QString(what).replace('\n', ' ') + '\n').toUtf8());
}
