/*
 * Fetches a film's trailer link, where a failure is merely logged, and showtimes by zip code,
 * where the caller must tell the player.
 */
#include "logic/server/ServerCallManager.h"

void ServerCallManager::processYouTubePermalink(const QString &userId, const QString &movieId, Done done) {
    get("youtube/permalink/", {{"userId", userId}, {"movieId", movieId}}, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::fetchFandango(const QString &userId, int zipcode, Done done, Failed failed) {
    get("fandango/proxy/", {{"userId", userId}, {"zipcode", zipcode}}, std::move(done), std::move(failed),
        OnFailure::CallerTells);
}
