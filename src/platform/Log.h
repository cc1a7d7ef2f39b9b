#pragma once
#include <QString>

// Writes one line a call to the debug output: "[Warn][Tag] - title - detail". Tokens and password hashes are masked.
class Log {
public:
    explicit Log(QString tag = {})
        : _tag(tag.isEmpty() ? tag : '[' + tag + ']') {}

    void info(const QString &title, const QString &detail = {}) const;
    void warn(const QString &title, const QString &detail = {}) const;
    void error(const QString &title, const QString &detail = {}) const;

private:
    QString line(const char *level, const QString &title, const QString &detail) const;

    QString _tag;
};
