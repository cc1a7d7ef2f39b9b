#pragma once
#include <QByteArray>
#include <QString>

// What came of a request.
struct HttpAnswer {
    int status = 0;   // 0 when no answer began
    QByteArray body;  // also what came with a failure; empty when no byte arrived
    QString failure;  // a name for the log; empty when the whole answer came, with a success status
    int attempts = 1; // how often the request was sent

    bool succeeded() const { return failure.isEmpty(); }
    // Decoded as a whole, so that no character is cut in two.
    QString text() const { return QString::fromUtf8(body); }
};
