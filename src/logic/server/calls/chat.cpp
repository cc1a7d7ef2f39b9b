/*
 * Builds the requests between the player and one opponent: messages, statistics and nudges. A
 * failure to read or send messages or to get statistics is left to the caller to tell, while a
 * failed nudge shows the common pop-up.
 */
#include "logic/server/Errors.h"
#include "logic/server/parameters.h"
#include "logic/server/ServerCallManager.h"

void ServerCallManager::getLatestChatMessages(const QString &userId, const QString &opponentId, Done done,
                                              Failed failed) {
    get("chat/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done), std::move(failed),
        OnFailure::CallerTells);
}

void ServerCallManager::sendMessage(const QJsonObject &message, Done done, Failed failed) {
    // An empty answer does not count as success here: `ifEmpty` turns it into a refusal, which
    // arrives in `done` and not in `failed`. Callers must therefore look for `error` there.
    call({.method = HttpRequest::Post,
          .path = "chat/",
          .parameters = message,
          .done = std::move(done),
          .failed = std::move(failed),
          .onFailure = OnFailure::CallerTells,
          .ifEmpty = {{"error", Errors::WRONG_CHAT_STATUS}},
          .isChange = true});
}

void ServerCallManager::getStats(const QString &userId, const QString &opponentId, Done done, Failed failed) {
    get("quiz/stats/", {{"userId", userId}, {"opponentId", opponentId}}, std::move(done), std::move(failed),
        OnFailure::CallerTells);
}

void ServerCallManager::nudgeUser(const QString &userId, const QString &opponentId, const QString &messageId, Done done,
                                  Failed failed) {
    QJsonObject parameters{{"userId", userId}, {"opponentId", opponentId}};
    addText(parameters, "messageId", messageId);
    post("user/nudge/", parameters, std::move(done), std::move(failed));
}
