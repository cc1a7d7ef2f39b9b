#include "logic/server/parameters.h"
#include "logic/server/ServerCallManager.h"

void ServerCallManager::getProfileDetails(const QString &userId, const QString &profileId, const QString &profileFbId,
                                          Done done, Failed failed) {
    QJsonObject parameters{{"userId", userId}};
    addText(parameters, "profileId", profileId);
    addText(parameters, "profileFbId", profileFbId);
    get("user/profile/details/", parameters, std::move(done), std::move(failed));
}

void ServerCallManager::getOpponentProfileDetailsList(const QString &userId, const QString &profileId, Done done) {
    get("user/profile/opponent-details/", {{"userId", userId}, {"profileId", profileId}}, std::move(done), {},
        OnFailure::Log);
}

void ServerCallManager::fetchAdditionalSongDetails(const QString &userId, const QString &profileId, int page, Done done,
                                                   Failed failed) {
    get("music/songs/details/", {{"userId", userId}, {"profileId", profileId}, {"page", page}}, std::move(done),
        std::move(failed), OnFailure::Log);
}

void ServerCallManager::reportProfile(const QString &userId, const QString &fbId, Done done, Failed failed) {
    post("user/profile/report/", {{"userId", userId}, {"fbId", fbId}}, std::move(done), std::move(failed),
         OnFailure::Log);
}

void ServerCallManager::getAchievementsProgress(const QString &userId, Done done, Failed failed) {
    get("achievement/progress/", {{"userId", userId}}, std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::getLikedObjects(const QStringList &users, const QStringList &movies, Done done, Failed failed) {
    get("user/likes/is-liking/", {{"users", numericIds(users)}, {"movies", QJsonArray::fromStringList(movies)}},
        std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::like(const QStringList &movies, const QString &userId, Ended ended) {
    tell("user/likes/like/", {{"userId", userId}, {"movies", QJsonArray::fromStringList(movies)}}, std::move(ended));
}

void ServerCallManager::unlike(const QStringList &movies, const QString &userId, Ended ended) {
    tell("user/likes/unlike/", {{"userId", userId}, {"movies", QJsonArray::fromStringList(movies)}}, std::move(ended));
}

void ServerCallManager::saveAlbumId(const QString &userId, const QString &albumId) {
    tell("user/albumid/", {{"userId", userId}, {"albumId", albumId}});
}

void ServerCallManager::getDisplayedFriends(const QString &userId, const QStringList &playingFriendIds, Done done,
                                            Failed failed) {
    post("user/friends/select/", {{"userId", userId}, {"playingFriends", QJsonArray::fromStringList(playingFriendIds)}},
         std::move(done), std::move(failed), OnFailure::CallerTells);
}
