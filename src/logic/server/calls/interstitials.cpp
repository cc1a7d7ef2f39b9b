#include "logic/server/ServerCallManager.h"

void ServerCallManager::getAdvertisedPlaylists(const QString &userId, Done done, Failed failed) {
    get("interstitial/playlists/", {{"userId", userId}}, std::move(done), std::move(failed), OnFailure::Log);
}

void ServerCallManager::getNewPlaylists(const QString &userId, Done done, Failed failed) {
    get("interstitial/new-playlists/", {{"userId", userId}}, std::move(done), std::move(failed), OnFailure::Log);
}

void ServerCallManager::logFeaturedPlaylistEvent(const QString &ref, const QString &type) {
    tell("campaign/featured-playlist/log-event/", {{"ref", ref}, {"type", type}});
}

void ServerCallManager::sendRateFeedback(const QString &userId, const QString &feedback, int rate) {
    tell("user/rate-feedback/", {{"userId", userId}, {"feedback", feedback}, {"rate", rate}});
}

void ServerCallManager::sendMobileVersionEmail(const QString &userId, const QString &email, Done done) {
    get("interstitial/mobile-version-email/", {{"userId", userId}, {"emailAddress", email}}, std::move(done));
}

void ServerCallManager::sendMobileVersionText(const QString &userId, const QString &phoneNumber, Done done) {
    get("interstitial/mobile-version-text/", {{"userId", userId}, {"phoneNumber", phoneNumber}}, std::move(done));
}

void ServerCallManager::trackCampaignClick(int clicks, const QString &campaignId) {
    tell("campaign/track/", {{"clicks", clicks}, {"cId", campaignId}});
}
