#pragma once
#include "platform/net/HttpAnswer.h"

#include <functional>
#include <optional>
#include <QJsonObject>
#include <QUrl>

// A file that goes along with the fields of a form.
struct HttpFile {
    QString field, name;
    QByteArray type, bytes;
};

// What a server is asked. Only http and https addresses are loaded.
struct HttpRequest {
    enum Method { Get, Post };

    Method method = Get;
    QUrl url = {};
    QJsonObject fields = {};           // the query of a GET, the form of a POST; encoded by `formEncoded`
    std::optional<HttpFile> file = {}; // of a POST

    double idleTimeout = 60'000;    // milliseconds without a byte after which the connection counts as broken
    double longestAnswer = 120'000; // milliseconds in which one that has begun must come to its end
    qint64 largestAnswer = 64 << 20;

    // Told only when the size of the whole is known.
    std::function<void(qint64 received, qint64 total)> onProgress = {};
    // Lets the request be sent once more, after which only the second answer counts: where this is true of the first
    // one, and where nothing has come back. A failure of a device without a network is left as it is.
    std::function<bool(const HttpAnswer &)> repeatIf = {};
    // For what may be asked for as often as one likes, such as a picture or a film.
    static bool hasFailed(const HttpAnswer &answer) { return !answer.succeeded(); }
    // A third attempt after so many milliseconds, for what is worth the wait.
    std::optional<double> pause = {};
    // Told of the first answer, before the request goes out once more.
    std::function<void(const HttpAnswer &)> onRepeat = {};
};
