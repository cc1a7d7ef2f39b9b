/*
 * Joins the values of a log call with dashes and passes the text through withoutSecrets() before
 * any logger writes it.
 */
#include "platform/bridges/NativeLogger.h"

#include "platform/data/Secrets.h"

#include <QDebug>

void INativeLogger::log(Level level, const QString &tag, const QVariantList &values) {
    QStringList texts;
    for (const QVariant &value : values)
        texts << value.toString();
    write(level, tag, withoutSecrets(texts.join(" - ")));
}

void DefaultLogger::write(Level level, const QString &tag, const QString &text) {
    static const char *const WORDS[]{"Verbose", "Debug", "Info", "Warn", "Error"};
    // Levels start at 2, so WARN, which is 5, finds its word at 3.
    qInfo().noquote().nospace() << "[NativeLogger][" << WORDS[level - VERBOSE] << "][" << tag << ']'
                                << (text.isEmpty() ? "" : ": ") << text;
}
