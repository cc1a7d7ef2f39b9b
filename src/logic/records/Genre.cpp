/*
 * Fills a playlist from server JSON in place, so that a later, partial answer can update an
 * existing record.
 */
#include "logic/records/Genre.h"

#include "logic/GameConfig.h"

void Genre::createFromObject(const JsonReader &json) {
    json.update(id, "playlistId");
    json.update(name, "playlistName");
    json.update(picUrl, "picUrl");
    json.update(price, "price");
    json.update(user_xp, "level");
    json.update(createdAt, "createAt");
    if (json.isSent("locale"))
        locales = json.texts("locale");
    // A list that is sent replaces the old one; without the clearing, a second answer would double
    // the movies.
    if (json.isSent("movies")) {
        movies.clear();
        for (const JsonReader &movie : json.objects("movies"))
            movies.push_back(std::make_shared<Movie>(movie));
    }
}

QString Genre::getOpenGraphUrlFromId(const QString &genreId) {
    return GameConfig::OPEN_GRAPH_OBJECT_DIRECTORY_URL + "playlist/" + genreId + '/';
}
