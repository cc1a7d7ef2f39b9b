#pragma once
#include <functional>
#include <map>
#include <QJsonObject>
#include <QTcpServer>
#include <QUrl>

class QTcpSocket;

// A small real HTTP server on the loopback address, in the event loop of whoever runs it:
//
//     HttpServer server;
//     server.on("/api/login", [](const HttpServer::Request &request) {
//         return QJsonObject{{"id", request.fields["user"]}};
//     });
//     server.on("/api/shop", HttpServer::Answer("closed", 503).late(5000));
//     ...
//     EXPECT_EQ(server.last("/api/login").fields["user"], "Ann");
class HttpServer {
public:
    struct Request {
        QString method, path;
        QMap<QString, QString> fields;  // of query and form, decoded; a file's bytes are in the body only
        QMap<QString, QString> headers; // names in lower case
        QByteArray body;
    };

    class Answer {
    public:
        Answer(const QByteArray &body, int status = 200);
        Answer(const QString &body, int status = 200);
        Answer(const char *body, int status = 200);
        Answer(const QJsonObject &body, int status = 200);

        // One that has yet to be made: the function passes it on when it is there.
        using Give = std::function<void(const Answer &)>;
        static Answer whenReady(std::function<void(const Give &)> make);

        // What the function makes of it, once it is there.
        Answer changed(std::function<Answer(const Answer &)> change) const;
        qsizetype size() const { return _body.size(); }

        Answer with(const QByteArray &header, const QByteArray &value) const;
        Answer late(double milliseconds) const;
        // What goes wrong after so many bytes of the body; a negative place lies in the head, FIRST before all of it.
        // (Qt itself may send a GET again when it is cut off before the first byte, so count such requests as POSTs.)
        Answer cutAt(int place) const;     // the connection ends
        Answer stalledAt(int place) const; // nothing more comes
        Answer splitAt(int place) const;   // the rest comes in a second write
        // Blanks follow and never end: as fast as they are taken, or one a second.
        Answer flooding() const;
        Answer dripping() const;
        static constexpr int FIRST = -100'000;

    private:
        friend class HttpServer;
        enum class Fault { None, Cut, Stalled, Split, Flooding, Dripping };
        Answer faulty(Fault fault, int place) const;

        std::function<void(const Give &)> _make;
        QByteArray _head, _body;
        double _delay = 0;
        Fault _fault = Fault::None;
        int _place = 0;
    };

    // Port 0 is any that is free.
    explicit HttpServer(quint16 port = 0);

    QUrl url(const QString &path) const;

    // A constant answer, or a function of the request or of nothing. Unknown paths get a 404.
    template <class A> void on(const QString &path, A answer) {
        if constexpr (std::is_invocable_v<A &, const Request &>)
            _routes[path] = std::move(answer);
        else if constexpr (std::is_invocable_v<A &>)
            _routes[path] = [answer = std::move(answer)](const Request &) mutable -> Answer { return answer(); };
        else
            _routes[path] = [answer = Answer(std::move(answer))](const Request &) { return answer; };
    }

    // Answers all other paths.
    void onOther(std::function<Answer(const Request &)> answer) { _other = std::move(answer); }

    // All that has arrived so far, in its order.
    std::vector<Request> requests;
    int count(const QString &path) const;
    // Empty when there was none.
    Request last(const QString &path) const;

    // While it is down, connections are refused.
    void goDown();
    void comeBack();

private:
    void read(QTcpSocket *socket);
    void respond(QTcpSocket *socket, const Request &request);
    static void send(QTcpSocket *socket, const Answer &answer, int number);
    static void write(QTcpSocket *socket, const Answer &answer, int number);
    static void flood(QTcpSocket *socket);
    static void drip(QTcpSocket *socket, int number, qint64 sent);

    QTcpServer _server;
    quint16 _port;
    std::map<QString, std::function<Answer(const Request &)>> _routes;
    std::function<Answer(const Request &)> _other = [](const Request &) { return Answer("", 404); };
};
