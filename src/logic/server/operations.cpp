// What the game server can be asked, an operation each.
#include "logic/GameConstants.h"
#include "logic/server/numericIds.h"
#include "logic/server/ServerCallManager.h"

#include <QJsonArray>

namespace {

QJsonArray list(const QStringList &texts) {
    return QJsonArray::fromStringList(texts);
}

// A text that is empty is not sent.
void addText(QJsonObject &parameters, const QString &name, const QString &text) {
    if (!text.isEmpty())
        parameters[name] = text;
}

} // namespace

void ServerCallManager::get(const QString &path, const QJsonObject &parameters, Done done, Failed failed,
                            OnFailure onFailure) {
    call({HttpRequest::Get, path, parameters, std::move(done), std::move(failed), onFailure});
}

void ServerCallManager::post(const QString &path, const QJsonObject &parameters, Done done, Failed failed,
                             OnFailure onFailure) {
    call({HttpRequest::Post, path, parameters, std::move(done), std::move(failed), onFailure});
}

void ServerCallManager::getQuiz(QJsonObject request, Done done, Failed failed) {
    request["isPremium"] = GameConstants::instance().isPremium;
    get("quiz/get/", request, std::move(done), std::move(failed));
}

void ServerCallManager::sendQuizResult(const QJsonObject &result, Done done, Failed failed) {
    post("quiz/finish/", result, std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::deletePvpStatus(const QString &userId, const QString &opponentId, bool reportUser, Done done) {
    QJsonObject parameters{{"userId", userId}, {"opponentId", opponentId}};
    if (reportUser)
        parameters["reportUser"] = true;
    post("quiz/delete/", parameters, std::move(done));
}

void ServerCallManager::usePowerUp(const QString &userId, const QStringList &suggestedGenres) {
    QJsonObject parameters{{"userId", userId}};
    if (!suggestedGenres.isEmpty())
        parameters["suggestedGenres"] = numericIds(suggestedGenres);
    post("user/powerup/use", parameters, {}, {}, OnFailure::Log);
}

void ServerCallManager::getFeaturedPlaylist(const QString &userId, const QString &displayedRef, Done done) {
    QJsonObject parameters{{"userId", userId}, {"isPremium", GameConstants::instance().isPremium}};
    addText(parameters, "displayedRef", displayedRef);
    get("campaign/featured-playlist/", parameters, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::getBestMatchesDetails(const QString &userId, Done done, Failed failed) {
    get("best-matches/matches/", {{"userId", userId}}, std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::getOpponentsDetails(const QString &userId, const QStringList &opponentIds, Done done,
                                            Failed failed) {
    get("best-matches/details/", {{"userId", userId}, {"opponentIds", list(opponentIds)}}, std::move(done),
        std::move(failed));
}

void ServerCallManager::shuffleBestMatch(const QString &userId, const QString &opponentId, Done done, Failed failed) {
    post("best-matches/shuffle/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done), std::move(failed));
}

void ServerCallManager::activateOneTimeTrialVip(const QString &userId) {
    post("user/email-vip/activate/", {{"userId", userId}}, {}, {}, OnFailure::Log);
}

void ServerCallManager::trackPlaybackSamples(const QJsonArray &events) {
    post("analytics/events/", {{"events", events}}, {}, {}, OnFailure::Log);
}

void ServerCallManager::getUserData(const QString &userId, const QString &deviceToken, const QString &refererLink,
                                    Done done, Failed failed) {
    QJsonObject parameters{{"userId", userId}};
    addText(parameters, "deviceToken", deviceToken);
    addText(parameters, "fromLink", refererLink);
    get("user/data/", parameters, std::move(done), std::move(failed));
}

void ServerCallManager::getOrCreateVasto(const QJsonObject &account, Done done, Failed failed) {
    post("user/get-create-vasto/", account, std::move(done), std::move(failed));
}

void ServerCallManager::getUserConfig(const QString &userId, Done done) {
    get("user/config/", {{"userId", userId}, {"isPremium", GameConstants::instance().isPremium}}, std::move(done), {},
        OnFailure::Log);
}

void ServerCallManager::updateUser(const QJsonObject &changes, Done done, Failed failed) {
    post("user/update/", changes, std::move(done), std::move(failed));
}

void ServerCallManager::setAdvancedSettings(const QJsonObject &settings, Done done, Failed failed) {
    post("user/updatepush-status/", settings, std::move(done), std::move(failed));
}

void ServerCallManager::getUserFlags(const QString &userId, Done done) {
    post("user/flags/get/", {{"userId", userId}}, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::setUserFlags(const QString &userId, const QStringList &flags, Done done) {
    post("user/flags/update/", {{"userId", userId}, {"flags", list(flags)}}, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::deleteUserFlags(const QString &userId, const QStringList &flags, Done done) {
    post("user/flags/delete/", {{"userId", userId}, {"flags", list(flags)}}, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::resetPassword(const QString &email, const QString &locale, Done done, Failed failed) {
    post("user/passwordemail/", {{"email", email}, {"locale", locale}}, std::move(done), std::move(failed));
}

void ServerCallManager::validateEmail(const QString &userId, const QString &email, const QString &locale, Done done,
                                      Failed failed) {
    post("user/verify-email/", {{"userId", userId}, {"email", email}, {"locale", locale}, {"mailType", "welcome"}},
         std::move(done), std::move(failed));
}

void ServerCallManager::validateEmailAgain(const QString &email, const QString &locale, Done done, Failed failed) {
    post("user/verify-email/", {{"email", email}, {"locale", locale}}, std::move(done), std::move(failed));
}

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

void ServerCallManager::purchaseGenre(const QString &userId, const QString &playlistId, bool withFreeOffer, Done done,
                                      Failed failed) {
    QJsonObject parameters{{"userId", userId}, {"playlistId", playlistId}};
    if (withFreeOffer)
        parameters["purchasedWithFreeOffer"] = true;
    post("user/playlist/add", parameters, std::move(done), std::move(failed));
}

void ServerCallManager::checkAndAllowFreePlaylist(const QString &userId, const QStringList &recipients,
                                                  const QStringList &requests, Done done, Failed failed) {
    post("user/playlist/allow", {{"userId", userId}, {"recipients", list(recipients)}, {"requests", list(requests)}},
         std::move(done), std::move(failed));
}

void ServerCallManager::getPowerUpsList(Done done, Failed failed) {
    get("user/powerup/get", {}, std::move(done), std::move(failed));
}

void ServerCallManager::purchasePowerUp(const QString &userId, const QString &productId, Done done, Failed failed) {
    post("user/powerup/add", {{"userId", userId}, {"productId", productId}}, std::move(done), std::move(failed));
}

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

void ServerCallManager::fetchAdditionalSongDetails(const QString &userId, const QString &profileId, int page,
                                                   Done done) {
    get("music/songs/details/", {{"userId", userId}, {"profileId", profileId}, {"page", page}}, std::move(done), {},
        OnFailure::Log);
}

void ServerCallManager::reportProfile(const QString &userId, const QString &fbId) {
    post("user/profile/report/", {{"userId", userId}, {"fbId", fbId}}, {}, {}, OnFailure::Log);
}

void ServerCallManager::getAchievementsProgress(const QString &userId, Done done, Failed failed) {
    get("achievement/progress/", {{"userId", userId}}, std::move(done), std::move(failed));
}

void ServerCallManager::getLatestChatMessages(const QString &userId, const QString &opponentId, Done done,
                                              Failed failed) {
    get("chat/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done), std::move(failed));
}

void ServerCallManager::sendMessage(const QJsonObject &message, Done done, Failed failed) {
    post("chat/", message, std::move(done), std::move(failed));
}

void ServerCallManager::getStats(const QString &userId, const QString &opponentId, Done done, Failed failed) {
    get("quiz/stats/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done), std::move(failed));
}

void ServerCallManager::nudgeUser(const QString &userId, const QString &opponentId, const QString &messageId, Done done,
                                  Failed failed) {
    QJsonObject parameters{{"userId", userId}, {"opponentId", opponentId}};
    addText(parameters, "messageId", messageId);
    post("user/nudge/", parameters, std::move(done), std::move(failed));
}

void ServerCallManager::getLikedObjects(const QStringList &users, const QStringList &movies, Done done, Failed failed) {
    get("user/likes/is-liking/", {{"users", numericIds(users)}, {"movies", list(movies)}}, std::move(done),
        std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::like(const QStringList &movies, const QString &userId) {
    post("user/likes/like/", {{"userId", userId}, {"movies", list(movies)}}, {});
}

void ServerCallManager::unlike(const QStringList &movies, const QString &userId) {
    post("user/likes/unlike/", {{"userId", userId}, {"movies", list(movies)}}, {});
}

void ServerCallManager::saveAlbumId(const QString &userId, const QString &albumId) {
    post("user/albumid/", {{"userId", userId}, {"albumId", albumId}}, {});
}

void ServerCallManager::getAdvertisedPlaylists(const QString &userId, Done done, Failed failed) {
    get("interstitial/playlists/", {{"userId", userId}}, std::move(done), std::move(failed));
}

void ServerCallManager::getNewPlaylists(const QString &userId, Done done, Failed failed) {
    get("interstitial/new-playlists/", {{"userId", userId}}, std::move(done), std::move(failed));
}

void ServerCallManager::logFeaturedPlaylistEvent(const QString &ref, const QString &type) {
    post("campaign/featured-playlist/log-event/", {{"ref", ref}, {"type", type}}, {});
}

void ServerCallManager::sendRateFeedback(const QString &userId, const QString &feedback, int rate) {
    post("user/rate-feedback/", {{"userId", userId}, {"feedback", feedback}, {"rate", rate}}, {});
}
