#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/server/parameters.h"
#include "logic/server/ServerCallManager.h"

#include <QJsonDocument>

void ServerCallManager::getQuiz(QJsonObject request, Done done, Failed failed) {
    request["isPremium"] = GameConstants::instance().isPremium;
    call({.method = HttpRequest::Get,
          .path = "quiz/get/",
          .parameters = request,
          .done = std::move(done),
          .failed = std::move(failed),
          .isAnswerNeeded = true,
          .isChange = true}); // it begins a challenge and books coins
}

void ServerCallManager::sendQuizResult(const QJsonObject &result, Done done, Failed failed) {
    change("quiz/finish/", result, std::move(done), std::move(failed), OnFailure::CallerTells);
}

void ServerCallManager::deletePvpStatus(const QString &userId, const QString &opponentId, bool reportUser, Done done) {
    QJsonObject parameters{{"userId", userId}, {"opponentId", opponentId}};
    if (reportUser)
        parameters["reportUser"] = true;
    change("quiz/delete/", parameters, std::move(done), {}, OnFailure::Log);
}

void ServerCallManager::usePowerUp(const QString &userId, const QStringList &suggestedGenres) {
    QJsonObject parameters{{"userId", userId}};
    if (!suggestedGenres.isEmpty())
        parameters["suggestedGenres"] = numericIds(suggestedGenres);
    const auto log = [](const JsonReader &answer) {
        Logger::info("Power up left: " + QJsonDocument(answer.all()).toJson(QJsonDocument::Compact));
    };
    change("user/powerup/use", parameters, log, {}, OnFailure::Log);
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
    get("best-matches/details/", {{"userId", userId}, {"opponentIds", QJsonArray::fromStringList(opponentIds)}},
        std::move(done), std::move(failed));
}

void ServerCallManager::shuffleBestMatch(const QString &userId, const QString &opponentId, Done done, Failed failed) {
    change("best-matches/shuffle/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done),
           std::move(failed));
}

void ServerCallManager::activateOneTimeTrialVip(const QString &userId) {
    tell("user/email-vip/activate/", {{"userId", userId}});
}

void ServerCallManager::trackPlaybackSamples(const QJsonArray &events) {
    tell("analytics/events/", {{"events", events}});
}
