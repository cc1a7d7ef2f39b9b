#pragma once
#include "platform/data/JsonReader.h"

namespace backend {

// An invented film. Its scene is put together from drawings: the setting, and what is to be seen in it.
struct Film {
    explicit Film(const JsonReader &json)
        : id(json.text("id"))
        , title(json.text("title"))
        , actors(json.texts("actors"))
        , director(json.text("director"))
        , year(json.int32("year"))
        , genre(json.text("genre"))
        , setting(json.text("setting"))
        , hour(json.text("hour"))
        , weather(json.text("weather"))
        , extras(json.texts("extras"))
        , words(extras + QStringList{genre, setting, hour, weather, QString::number(year / 10 * 10) + 's'}) {}

    QString id, title;
    QStringList actors;
    QString director;
    int year;
    QString genre;
    QString setting, hour, weather;
    QStringList extras;
    // By these playlists collect films, and films are alike. The decade is among them, as "1980s".
    QStringList words;

    // What a question of this type asks for.
    QString answer(const QString &type) const {
        return type == "Title" ? title : type == "Actor" ? actors.value(0) : director;
    }
    bool sharesExtra(const Film &other) const {
        return std::ranges::any_of(extras, [&](const QString &extra) { return other.extras.contains(extra); });
    }
    int likeness(const Film &other) const {
        return int(std::ranges::count_if(other.words, [&](const QString &word) { return words.contains(word); }));
    }
};

} // namespace backend
