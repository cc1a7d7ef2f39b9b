#pragma once
#include <QStringList>

// Collects what the program logs while this object lives, in place of printing it.
class LogLines {
public:
    LogLines()
        : _former(qInstallMessageHandler(keep)) {
        lines.clear();
    }
    ~LogLines() { qInstallMessageHandler(_former); }
    LogLines(const LogLines &) = delete;

    static inline QStringList lines;

private:
    static void keep(QtMsgType, const QMessageLogContext &, const QString &line) { lines << line; }

    const QtMessageHandler _former;
};
