#include "platform/Log.h"

#include <QDebug>

QString Log::line(const char *level, const QString &title, const QString &detail) const {
    return '[' + QString(level) + ']' + _tag + " - " + title + (detail.isEmpty() ? "" : " - " + detail);
}

void Log::info(const QString &title, const QString &detail) const {
    qInfo().noquote() << line("Info", title, detail);
}
void Log::warn(const QString &title, const QString &detail) const {
    qWarning().noquote() << line("Warn", title, detail);
}
void Log::error(const QString &title, const QString &detail) const {
    qCritical().noquote() << line("Error", title, detail);
}
