#pragma once
#include "lumosdk/core/PersonName.h"
#include "state/Saved.h"

namespace backend {

// One person, with the account on the platform and the player of the game behind it.
struct Player {
    QString id;

    // The account
    QString username, firstName, lastName, location, description, birthdate, gender, locale;
    QString pictureUrl;      // of the stand-in's own players, with its address of the day
    QStringList emails;      // verified ones, the main one first
    QString waitingEmail;    // not verified yet
    qint64 waitingSince = 0; // all times in seconds since 1970
    QString passwordHash;    // none until the first log-in with a password
    QStringList tokens;      // one for each device that is signed in
    QString facebookId;
    bool hasFacebookCoins = false; // they are given once
    qint64 vipUntil = 0;
    qint64 lastSeen = 0; // since the stand-in runs

    // The game
    bool hasJoined = false;
    qint64 created = 0;
    int cash = 0, powerups = 0, freePlaylists = 0;
    QStringList playlists;             // owned ones
    std::map<QString, int> mastery;    // points by playlist, also of those that only opponents own
    std::map<QString, double> records; // what achievements are given for, by their kind
    QStringList achievements;          // ids
    QStringList likes;                 // films
    QStringList films;                 // of all quizzes, the latest last
    QJsonObject settings{
        {"pushEnabled", true}, {"chatFiltered", false}, {"locationShown", true}, {"shouldRemainOffline", false}};
    QJsonObject flags;
    int bestWeeklyScore = 0, quizzes = 0;
    qint64 week = 0;         // the end of the last one that the player has heard of
    qint64 previousWeek = 0; // of the one before in which they were there
    qint64 challengedAt = 0; // when one of the stand-in's own players last began a game

    QString givenUsername() const { return "lumo_" + id; } // until the player chooses one
    bool isVip(qint64 now) const { return vipUntil > now; }
    // Everybody there knows the one who is signed in on this device.
    bool isFriendAtFacebook(const Player &other) const { return !facebookId.isEmpty() && !other.facebookId.isEmpty(); }
    bool isOnline(qint64 now) const { return lastSeen > now - 300; }
    int masteryOf(const QString &playlist) const {
        const auto points = mastery.find(playlist);
        return points == mastery.end() ? 0 : points->second;
    }
    QString name() const { return firstName.isEmpty() ? username : (firstName + ' ' + lastName).trimmed(); }
    // What opponents read, as the game writes it by itself once it knows the account.
    QString shortName() const {
        return firstName.isEmpty() ? username : (firstName + ' ' + PersonName::initial(lastName)).trimmed();
    }

    void fields(auto field) {
        field("id", id);
        field("username", username);
        field("firstName", firstName);
        field("lastName", lastName);
        field("location", location);
        field("description", description);
        field("birthdate", birthdate);
        field("gender", gender);
        field("locale", locale);
        field("emails", emails);
        field("waitingEmail", waitingEmail);
        field("waitingSince", waitingSince);
        field("passwordHash", passwordHash);
        field("tokens", tokens);
        field("facebookId", facebookId);
        field("hasFacebookCoins", hasFacebookCoins);
        field("vipUntil", vipUntil);
        field("hasJoined", hasJoined);
        field("created", created);
        field("cash", cash);
        field("powerups", powerups);
        field("freePlaylists", freePlaylists);
        field("playlists", playlists);
        field("mastery", mastery);
        field("records", records);
        field("achievements", achievements);
        field("likes", likes);
        field("films", films);
        field("settings", settings);
        field("flags", flags);
        field("bestWeeklyScore", bestWeeklyScore);
        field("quizzes", quizzes);
        field("week", week);
        field("previousWeek", previousWeek);
        field("challengedAt", challengedAt);
    }
};

} // namespace backend
