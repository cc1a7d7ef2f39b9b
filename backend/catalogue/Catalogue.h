#pragma once
#include "catalogue/Film.h"
#include "logic/records/ScoreFormula.h"

#include <span>
#include <vector>

namespace backend {

// A collection of all films with one of its words.
struct Playlist {
    explicit Playlist(const JsonReader &json)
        : id(json.text("id"))
        , name(json.text("name"))
        , cover(json.text("cover"))
        , price(json.int32("price"))
        , addedAt(json.int32("new"))
        , words(json.texts("words")) {}

    QString id, name;
    QString cover; // the film that it shows
    int price;     // coins
    int addedAt;   // above 0 for a new one, and higher for a newer one
    QStringList words;
    std::vector<const Film *> films = {};

    // The first ones are open to everybody, and each level that a player reaches in it brings some more.
    std::span<const Film *const> filmsAt(int level) const;
};

// A player of the stand-in's own.
struct Rival {
    explicit Rival(const JsonReader &json)
        : id(json.text("id"))
        , firstName(json.text("firstName"))
        , lastName(json.text("lastName"))
        , location(json.text("location"))
        , portrait(json.texts("portrait"))
        , skill(json.real("skill"))
        , seconds(json.real("seconds"))
        , pace(json.int32("pace"))
        , isVip(json.flag("vip")) {}

    QString fullName() const { return firstName + ' ' + lastName; }

    QString id, firstName, lastName, location;
    QStringList portrait; // words for its drawing
    double skill;         // how many of its answers are right, up to 1
    double seconds;       // that an answer takes it
    int pace;             // seconds until it plays when it is its turn
    bool isVip;
    JsonReader lines = {}; // for the chat: lists by occasion
};

// What there is to play with, from the files in `data`.
class Catalogue {
public:
    Catalogue();

    const std::vector<Film> &films() const { return _films; }
    // None for an unknown id.
    const Film *film(const QString &id) const;
    const Playlist *playlist(const QString &id) const;
    // Also one who has joined by way of Facebook.
    const Rival *rival(const QString &id) const;

    // The id there, empty for somebody who is not among the owner and the friends; and the person who has it.
    QString facebookId(const Rival &person) const;
    const Rival *atFacebook(const QString &facebookId) const;
    // Whether a friend accepts an invitation to the game.
    bool isWilling(const Rival &invited) const;

    // The three films whose answers to such a question stand beside the right one. They are much like it, and what
    // is seen of it is in one of them, too: the animal or thing that it shows, and the place.
    std::vector<const Film *> wrongAnswers(const Film &right, const QString &type) const;

    // What the version check tells the game, too.
    ScoreFormula scoreFormula() const;

    std::vector<Playlist> playlists;
    std::vector<Rival> rivals;
    JsonReader facebook; // the account that is signed in on the device, and its friends by their names
    // The same people, except for the rivals among them: the owner of the account first, then friends who join the game
    // when they are invited, and then all others.
    std::vector<Rival> facebookUsers;
    JsonReader rules; // what else is set, such as prices

private:
    std::vector<Film> _films;
};

} // namespace backend
