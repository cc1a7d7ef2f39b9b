/*
 * Answers HTTP requests on the loopback address with answers set up per path, and can make a
 * connection fail in chosen ways. A socket's bytes go to read, which waits for a whole request,
 * stores it in requests and hands it to respond; from there send adds the delay and write the
 * fault. An Answer is a value whose modifiers return changed copies, so one can serve many
 * requests. The number from the transport's header travels along, so that HttpTransport learns
 * which request is being delayed or stalled.
 */
#include "support/HttpServer.h"

#include "platform/net/HttpTransport.h"
#include "platform/World.h"

#include <QJsonDocument>
#include <QPointer>
#include <QTcpSocket>

namespace {

// As a server reads it: "+" is a blank.
QString decoded(QByteArray text) {
    // Each plus is replaced before the percent signs are decoded, so an encoded one survives:
    // a%2Bb+c becomes a+b c.
    return QString::fromUtf8(QByteArray::fromPercentEncoding(text.replace('+', ' ')));
}

void readForm(const QByteArray &form, QMap<QString, QString> &fields) {
    // A pair without an equals sign or without a name is skipped. Only the first equals sign
    // divides, so a=b=c gives a the value b=c, and a later pair replaces an earlier one of the
    // same name.
    for (const QByteArray &pair : form.split('&'))
        if (const int equals = pair.indexOf('='); equals > 0)
            fields[decoded(pair.left(equals))] = decoded(pair.mid(equals + 1));
}

void readParts(const QByteArray &body, const QString &type, QMap<QString, QString> &fields) {
    const QString text = QString::fromUtf8(body);
    static const QRegularExpression field("form-data; name=\"(.*?)\"$");
    for (const QString &part : text.split("--" + type.section("boundary=", 1), Qt::SkipEmptyParts)) {
        // A part starts with the line break that ended its boundary line, so section 1 is the
        // first header line. The piece after the last boundary has nothing there and is passed
        // over.
        const auto name = field.match(part.section("\r\n", 1, 1));
        if (name.hasMatch())
            fields[name.captured(1)] = part.section("\r\n\r\n", 1).chopped(2);
    }
}

} // namespace

// The head stays open, without the blank line that ends it, so that with can append headers; write
// adds the length and closes it.
HttpServer::Answer::Answer(const QByteArray &body, int status)
    : _head("HTTP/1.1 " + QByteArray::number(status) + " Status\r\n")
    , _body(body) {}
HttpServer::Answer::Answer(const QString &body, int status)
    : Answer(body.toUtf8(), status) {}
HttpServer::Answer::Answer(const char *body, int status)
    : Answer(QByteArray(body), status) {}
HttpServer::Answer::Answer(const QJsonObject &body, int status)
    : Answer(QJsonDocument(body).toJson(QJsonDocument::Compact), status) {}

// respond sends what the function gives, with that answer's own head, delay and fault. To alter
// those for a pending answer, use changed, which works on what is given.
HttpServer::Answer HttpServer::Answer::whenReady(std::function<void(const Give &)> make) {
    Answer answer("");
    answer._make = std::move(make);
    return answer;
}

HttpServer::Answer HttpServer::Answer::changed(std::function<Answer(const Answer &)> change) const {
    if (!_make)
        return change(*this);
    return whenReady([make = _make, change = std::move(change)](const Give &give) {
        make([give, change](const Answer &made) { give(change(made)); });
    });
}

HttpServer::Answer HttpServer::Answer::with(const QByteArray &header, const QByteArray &value) const {
    Answer answer = *this;
    answer._head += header + ": " + value + "\r\n";
    return answer;
}

HttpServer::Answer HttpServer::Answer::late(double milliseconds) const {
    Answer answer = *this;
    answer._delay = milliseconds;
    return answer;
}

HttpServer::Answer HttpServer::Answer::faulty(Fault fault, int place) const {
    Answer answer = *this;
    answer._fault = fault;
    answer._place = place;
    return answer;
}
HttpServer::Answer HttpServer::Answer::cutAt(int place) const {
    return faulty(Fault::Cut, place);
}
HttpServer::Answer HttpServer::Answer::stalledAt(int place) const {
    return faulty(Fault::Stalled, place);
}
HttpServer::Answer HttpServer::Answer::splitAt(int place) const {
    return faulty(Fault::Split, place);
}
HttpServer::Answer HttpServer::Answer::flooding() const {
    return faulty(Fault::Flooding, 0);
}
HttpServer::Answer HttpServer::Answer::dripping() const {
    return faulty(Fault::Dripping, 0);
}

HttpServer::HttpServer(quint16 port)
    : _port(port) {
    QObject::connect(&_server, &QTcpServer::newConnection, &_server, [this] {
        while (QTcpSocket *socket = _server.nextPendingConnection()) {
            QObject::connect(socket, &QTcpSocket::readyRead, socket, [this, socket] { read(socket); });
            QObject::connect(socket, &QTcpSocket::disconnected, socket, &QObject::deleteLater);
        }
    });
    comeBack();
}

QUrl HttpServer::url(const QString &path) const {
    return "http://127.0.0.1:" + QString::number(_port) + path;
}

int HttpServer::count(const QString &path) const {
    return int(std::ranges::count(requests, path, &Request::path));
}

HttpServer::Request HttpServer::last(const QString &path) const {
    const auto found = std::find_if(requests.rbegin(), requests.rend(), [&](auto &one) { return one.path == path; });
    return found == requests.rend() ? Request() : *found;
}

void HttpServer::comeBack() {
    if (!_server.listen(QHostAddress::LocalHost, _port))
        qFatal("The server can't have port %d: %s", _port, qPrintable(_server.errorString()));
    // With port 0 the system has chosen one. Keeping it makes url right and lets a later call,
    // after goDown, take the same port again.
    _port = _server.serverPort();
}

void HttpServer::goDown() {
    _server.close();
    for (QTcpSocket *socket : _server.findChildren<QTcpSocket *>())
        socket->abort();
}

void HttpServer::read(QTcpSocket *socket) {
    // The bytes are only peeked at until head and body are complete, so an early return loses
    // nothing and the next readyRead starts over. While the blank line is missing, indexOf gives
    // -1 and headSize is 3.
    const QByteArray bytes = socket->peek(socket->bytesAvailable());
    const int headSize = bytes.indexOf("\r\n\r\n") + 4;
    if (headSize < 4)
        return;
    Request request;
    const QStringList lines = QString::fromUtf8(bytes.left(headSize - 4)).split("\r\n");
    for (const QString &line : lines.mid(1))
        request.headers[line.section(": ", 0, 0).toLower()] = line.section(": ", 1);
    const int bodySize = request.headers["content-length"].toInt();
    if (bytes.size() < headSize + bodySize)
        return;
    socket->skip(headSize + bodySize);
    request.body = bytes.mid(headSize, bodySize);

    const QStringList words = lines.first().split(' ');
    request.method = words[0];
    request.path = QUrl::fromPercentEncoding(words[1].section('?', 0, 0).toUtf8());
    // The query is read before the body, so a form field replaces a query field of the same name.
    readForm(words[1].section('?', 1).toUtf8(), request.fields);
    const QString type = request.headers["content-type"];
    if (type.startsWith("multipart/"))
        readParts(request.body, type, request.fields);
    else
        readForm(request.body, request.fields);
    // Stored before the answer is made, so a route's function already finds this request in
    // requests and count.
    requests.push_back(request);
    respond(socket, request);
}

void HttpServer::respond(QTcpSocket *socket, const Request &request) {
    const auto route = _routes.find(request.path);
    const Answer answer = (route == _routes.end() ? _other : route->second)(request);
    const int number = request.headers[QString(HttpTransport::NUMBER_HEADER).toLower()].toInt();
    // The answer may come after the connection has gone, and is then dropped. It has to be a
    // finished one, as send doesn't look at its _make.
    if (answer._make)
        return answer._make([socket = QPointer(socket), number](const Answer &made) {
            if (socket)
                send(socket, made, number);
        });
    send(socket, answer, number);
}

void HttpServer::send(QTcpSocket *socket, const Answer &answer, int number) {
    if (answer._delay == 0)
        return write(socket, answer, number);
    // wait is held until the delay is over. Its end holds the clock again, so it is released
    // before the bytes go out.
    const auto later = [socket = QPointer(socket), answer, number,
                        wait = HttpTransport::instance().letGo(number)]() mutable {
        wait.reset();
        if (socket)
            write(socket, answer, number);
    };
    World::current().clock.after(answer._delay, later);
}

void HttpServer::write(QTcpSocket *socket, const Answer &answer, int number) {
    const bool isEndless = answer._fault == Answer::Fault::Flooding || answer._fault == Answer::Fault::Dripping;
    const QByteArray length = "Content-Length: " + QByteArray::number(answer._body.size()) + "\r\n";
    const QByteArray head = answer._head + (isEndless ? "" : length) + "\r\n";
    const QByteArray bytes = head + answer._body;
    // A body of 5 bytes with status 200 and no added headers has a head of 42 bytes: place 3 stops
    // after 45, place -2 just before the closing blank line, and FIRST is raised to 0, so nothing
    // goes out.
    const qsizetype place = std::max(head.size() + answer._place, qsizetype(0));
    switch (answer._fault) {
    case Answer::Fault::None:
        socket->write(bytes);
        break;
    case Answer::Fault::Cut:
        socket->write(bytes.left(place));
        socket->disconnectFromHost();
        break;
    case Answer::Fault::Stalled:
        socket->write(bytes.left(place));
        // The slot does nothing when called; it keeps wait alive as long as the connection exists.
        QObject::connect(socket, &QTcpSocket::disconnected, socket,
                         [wait = HttpTransport::instance().letGo(number, answer._place)] {});
        break;
    case Answer::Fault::Split:
        socket->write(bytes.left(place));
        // Long enough for the client to read the first part by itself.
        QTimer::singleShot(20, socket, [socket, rest = bytes.mid(place)] { socket->write(rest); });
        break;
    case Answer::Fault::Flooding:
        socket->write(bytes);
        flood(socket);
        break;
    case Answer::Fault::Dripping:
        socket->write(bytes);
        drip(socket, number, answer._body.size());
        break;
    }
}

void HttpServer::flood(QTcpSocket *socket) {
    // Another megabyte follows only when the last one has left, so the client's pace limits what
    // piles up here. The bytes that write has sent before set this going.
    QObject::connect(socket, &QTcpSocket::bytesWritten, socket, [socket] {
        if (socket->bytesToWrite() == 0)
            socket->write(QByteArray(1 << 20, ' '));
    });
}

void HttpServer::drip(QTcpSocket *socket, int number, qint64 sent) {
    auto drop = [=, wait = HttpTransport::instance().letGo(number, sent)]() mutable {
        socket->write(" ");
        wait.reset(); // first, since its end holds the clock again
        wait = HttpTransport::instance().letGo(number, ++sent);
    };
    const SlotPtr drops = World::current().clock.every(1000, std::move(drop));
    // The clock keeps calling drop, which holds the bare socket, so it has to be taken off before
    // deleteLater removes the socket.
    QObject::connect(socket, &QTcpSocket::disconnected, socket, [drops] { drops->remove(); });
}
