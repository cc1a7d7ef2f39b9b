#pragma once
#include "accounts/Accounts.h"
#include "Contract.h"
#include "facebook/PhotoAlbums.h"
#include "films/Cinema.h"
#include "game/Adverts.h"
#include "game/PlayerData.h"
#include "game/Profiles.h"
#include "game/Shop.h"
#include "SlowNetwork.h"

#include <deque>

namespace backend {

// Stands in for the game server and for the cross-app platform, on one loopback port:
//
//     backend::Backend backend;
//     backend.introduce();
//     backend.rivalsPlayAtOnce();
//     backend.next("/game/quiz/get/", QJsonObject{{"error", "NotUserTurn"}});
//
// It goes by the clock of the current world, and may live longer than that.
class Backend {
public:
    // Its state is kept in the folder, if there is one. Port 0 is any that is free.
    explicit Backend(const QString &folder = {}, quint16 port = 0);

    // The settings by which a game finds it, and their use by the game of the current world.
    std::map<QString, QString> settings() const;
    void introduce() const;

    using Answer = HttpServer::Answer;
    // Answers the next request on the path like this, and does nothing else about it.
    void next(const QString &path, const Answer &answer);
    // Does what the next request asks, but sends what the function makes of the answer.
    void next(const QString &path, std::function<Answer(QJsonObject)> change);
    // What has not been asked for yet is answered as usual again.
    void forgetNext() { _next.clear(); }

    // Otherwise each film is made when somebody first plays it, which takes some seconds.
    void prepareFilms() { _cinema.prepareAll(); }
    // One of the pages between two quizzes comes after each, whenever it makes sense, and no other.
    QString onlyPage;
    void rivalsPlayAtOnce() { _rivals.patience = 0; }
    // Without one, each answer comes at once: `backend.network.emplace()`.
    std::optional<SlowNetwork> network;

    HttpServer server;
    State state;
    const Catalogue catalogue;

private:
    using Perform = std::function<QJsonObject()>;
    Answer answer(const HttpServer::Request &request);
    // The page that plays it: the scene of the quiz once more.
    Answer trailer(const QString &id) const;
    // The page of an app, or a search for a film.
    static Answer store(const HttpServer::Request &request);
    // How to do what is asked; nothing when the servers don't take such a request.
    Perform operation(const HttpServer::Request &request);
    // The same request once more, as after a lost answer, is not done again.
    QJsonObject onlyOnce(const HttpServer::Request &request, const Perform &perform);
    QJsonObject version() const;

    const FilmRecords _films;
    Chat _chat;
    LiveChannels _live;
    Facebook _facebook;
    const ChallengeRecords _challenges;
    const Achievements _achievements;
    Turns _turns;
    Rivals _rivals;
    Accounts _accounts;
    PlayerData _playerData;
    const Shop _shop;
    Adverts _adverts;
    Offers _offers;
    Profiles _profiles;
    const PhotoAlbums _albums;
    Cinema _cinema;
    Operations _game, _platform;
    const Contract _contract;

    // The latest requests that changed something.
    struct Done {
        HttpServer::Request request;
        QJsonObject answer;
    };
    std::deque<Done> _done;
    std::map<QString, std::deque<std::function<Answer(const Perform &)>>> _next;
};

} // namespace backend
