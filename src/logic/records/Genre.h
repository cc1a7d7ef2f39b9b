#pragma once
#include "logic/records/Movie.h"

// A playlist: the movies that the questions of a quiz are drawn from. The player owns some and may buy others.
class Genre {
public:
    static constexpr int MAX_GENRES = 3; // to pick from for a new quiz
    // In front of a region: the playlist is one of its special ones.
    static constexpr auto SPECIAL_PLAYLIST_PREFIX = "special-";

    explicit Genre(const JsonReader &json = {}) { createFromObject(json); }
    // Members that are absent leave their field as it is.
    void createFromObject(const JsonReader &json);

    QString id, name, picUrl;
    int price = 0;        // coins
    int user_xp = 0;      // mastery points of the player, or of whose profile it stands in
    int createdAt = 0;    // above 0 for a new one, and higher for a newer one
    int sentNumber = 0;   // quizzes sent, in a profile
    bool isOwned = false; // for lists that mark what the player owns
    QStringList locales;
    std::vector<std::shared_ptr<const Movie>> movies;

    static QString getOpenGraphUrlFromId(const QString &genreId);
};
