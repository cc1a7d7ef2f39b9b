/*
 * Measures what the client spends on taking in a large list of contacts, as a multiple of parsing
 * the same JSON with Qt. Server and client share this process, so the processor time of a request
 * contains both. takeIn measures the whole of it and transfer the bare exchange of the same bytes;
 * the difference is the client's own work. The fastest of several rounds counts for each.
 */
#include "contacts.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/connection/LumoDuo.h"
#include "platform/net/HttpTransport.h"
#include "platform/World.h"
#include "processorTime.h"
#include "support/HttpServer.h"

#include <cstdio>
#include <QJsonDocument>
#include <QTemporaryDir>

namespace {

// Does nothing and gives empty results, which is enough for a run that never logs in with it.
struct Facebook final : IFacebook {
    Future<> loginWithFacebook() override { return {}; }
    Future<> pairWithFacebook() override { return {}; }
    void logout() override {}
    QString getAccessToken() const override { return {}; }
    Future<QJsonObject> getMyUserInfo(const QStringList &) override { return {}; }
};

QByteArray answerWith(int count) {
    QJsonObject users, contacts;
    for (int i = 0; i < count; ++i) {
        // Ids from 100000 on have six digits throughout, so the contacts take nearly the same
        // number of bytes each.
        const QString id = QString::number(100'000 + i), contact = "c" + id;
        users[id] = QJsonObject{{"userId", id},
                                {"username", "player_" + id},
                                {"firstName", "Ann"},
                                {"lastName", "Number " + id},
                                {"pictureUrl", "http://pictures.example.org/player?id=" + id},
                                {"lastConnection", QJsonObject{{"Trivella", 1'700'000'000 + i}}},
                                {"appIds", QJsonArray{"Trivella"}},
                                {"vip", QJsonObject{{"isActive", i % 7 == 0}}}};
        const QJsonObject message{{"sentAt", 1'700'000'000.125 + i},    {"fromUserId", id},      {"type", "text"},
                                  {"data", "See you in the next quiz"}, {"fromApp", "Trivella"}, {"status", "stored"}};
        contacts[contact] = QJsonObject{{"contactId", contact},
                                        {"userId", id},
                                        {"state", "live"},
                                        {"chat", QJsonObject{{"nbUnread", i % 3}, {"latestMessage", message}}}};
    }
    return QJsonDocument(QJsonObject{{"users", users}, {"contacts", contacts}}).toJson(QJsonDocument::Compact);
}

double millisecondsOf(const std::function<void()> &work) {
    const double start = processorTime();
    work();
    return processorTime() - start;
}

// From the request to the last listener, in a run of its own.
double takeIn(HttpServer &server) {
    const QTemporaryDir folder;
    World world(Clock::Mode::ByHand, folder.path());
    LumoBridgeManager bridges;
    bridges.facebook = std::make_shared<Facebook>();
    Lumo::config({"Trivella", "free_prod", "1", server.url("").toString()}, std::move(bridges));
    Lumo::setMeID(AccountService::instance().processMeData({{"userId", "1"}, {"username", "me"}})->id());
    int told = 0;
    // The listener has to be in place before clientInit asks for the contacts, as told is the
    // proof that they arrived.
    Store::instance().signalsOf<LumoDuo>().added.add([&] { ++told; });
    Lumo::clientInit({"users", "contacts"});
    // clientInit itself stays outside the measured time; the answer is taken in while the clock
    // advances by nothing.
    const double time = millisecondsOf([&] { world.clock.advance(0); });
    // A run in which no contact arrived gets a huge time, so it can't become the minimum.
    return told ? time : 1e9;
}

// What the server in this process and the way between them cost.
double transfer(const HttpServer &server) {
    const QTemporaryDir folder;
    World world(Clock::Mode::ByHand, folder.path());
    qsizetype received = 0;
    // Asks for the path that measureContacts has set up, so the whole answer travels, but here
    // only its size is looked at.
    HttpTransport::instance().send({.method = HttpRequest::Post, .url = server.url("/api/client/init").toString()},
                                   [&](const HttpAnswer &answer) { received = answer.body.size(); });
    const double time = millisecondsOf([&] { world.clock.advance(0); });
    return received ? time : 1e9;
}

} // namespace

void measureContacts() {
    constexpr int ROUNDS = 12;
    for (const int count : {1000, 5000}) {
        const QByteArray answer = answerWith(count);
        HttpServer server;
        server.on("/api/client/init", answer);
        double reading = 1e9, taking = 1e9, moving = 1e9;
        for (int i = 0; i < ROUNDS; ++i) { // in turns, as others slow the memory down
            reading = std::min(reading, millisecondsOf([&] { QJsonDocument::fromJson(answer); }));
            taking = std::min(taking, takeIn(server));
            moving = std::min(moving, transfer(server));
        }
        // With 30 ms for taking in, 10 for the exchange and 5 for the reader, 20 remain and the
        // printed ratio is 4.0.
        const double all = taking - moving;
        std::printf("contacts %d %.1f   (%.1f ms; the JSON reader alone %.1f ms for %lld kB)\n", count, all / reading,
                    all, reading, answer.size() / 1000);
    }
}
