/*
 * Composes the text in one place for all three levels, so masking covers tag, title and detail
 * together.
 */
#include "platform/Log.h"

#include "platform/data/Secrets.h"

#include <QDebug>

QString Log::line(const char *level, const QString &title, const QString &detail) const {
    const QString tags = '[' + QString(level) + ']' + _tag;
    return withoutSecrets(tags + " - " + title + (detail.isEmpty() ? "" : " - " + detail));
}

void Log::info(const QString &title, const QString &detail) const {
    // Without noquote, Qt would put the text in quotes and escape its special characters.
    qInfo().noquote() << line("Info", title, detail);
}
void Log::warn(const QString &title, const QString &detail) const {
    qWarning().noquote() << line("Warn", title, detail);
}
void Log::error(const QString &title, const QString &detail) const {
    qCritical().noquote() << line("Error", title, detail);
}
