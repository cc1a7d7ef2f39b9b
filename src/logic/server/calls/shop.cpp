#include "logic/server/ServerCallManager.h"

void ServerCallManager::getGenreList(const QString &userId, const QString &locale, Done done, Failed failed) {
    get("user/playlist/get", {{"userId", userId}, {"locale", locale}}, std::move(done), std::move(failed));
}

void ServerCallManager::getPlaylistInfo(const QString &userId, const QString &playlistId, Done done, Failed failed) {
    get("user/playlist/details", {{"userId", userId}, {"playlistId", playlistId}}, std::move(done), std::move(failed));
}

void ServerCallManager::getNextSongsInfo(const QString &userId, const QString &playlistId, int page, Done done,
                                         Failed failed) {
    get("user/playlist/movie-details", {{"userId", userId}, {"playlistId", playlistId}, {"page", page}},
        std::move(done), std::move(failed));
}

void ServerCallManager::purchaseGenre(const QJsonObject &order, Done done, Failed failed) {
    change("user/playlist/add", order, std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::checkAndAllowFreePlaylist(const QJsonObject &claim, Done done, Failed failed) {
    change("user/playlist/allow", claim, std::move(done), std::move(failed));
}

void ServerCallManager::getPowerUpsList(Done done, Failed failed) {
    get("user/powerup/get", {}, std::move(done), std::move(failed));
}

void ServerCallManager::purchasePowerUp(const QJsonObject &order, Done done, Failed failed) {
    change("user/powerup/add", order, std::move(done), std::move(failed), OnFailure::CallerTells);
}
