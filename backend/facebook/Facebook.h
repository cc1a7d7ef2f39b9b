#pragma once
#include "game/FilmRecords.h"
#include "state/State.h"
#include "support/HttpServer.h"

namespace backend {

// The social network, as far as the game uses it: the account that is signed in on this device, its friends, and what
// it has posted there. Besides, `account` tells a phone whom it may sign in and what its own windows show, and
// `account/log-in` signs them in.
class Facebook {
public:
    static constexpr auto PATH = "/graph/";

    Facebook(State &state, const Catalogue &catalogue, const FilmRecords &records)
        : _state(state)
        , _catalogue(catalogue)
        , _records(records) {}

    HttpServer::Answer answer(const HttpServer::Request &request);
    // Who has shown the token, as far as the game may know. Refuses a token that is not from here.
    JsonReader accountOf(const QString &token) const;
    // Of the owner: those who play the game, or all others.
    QJsonArray friends(bool playing) const;

private:
    using Fields = QMap<QString, QString>;
    QJsonObject perform(const QString &method, const QStringList &path, const Fields &fields);
    QJsonObject logIn(const Fields &fields);
    QJsonObject read(const QString &who, const QString &what, const QString &which) const;
    QJsonObject write(const QString &who, const QString &what, const Fields &fields);
    QJsonObject invite(const Fields &fields);
    QJsonObject like(const Fields &fields);
    // Its id.
    QJsonObject keep(const QString &kind, const QString &where, const Fields &fields);

    const Rival &owner() const { return _catalogue.facebookUsers.front(); }
    QJsonObject account() const; // as far as the game may know it
    QJsonObject ofPhone() const;
    QJsonObject person(const Rival &person) const;
    bool isAllowed(const QString &permission) const;

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_records;
    QStringList _tokens; // of this run: none is ever stored
};

} // namespace backend
