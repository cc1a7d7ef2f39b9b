/*
 * Builds the requests for player data, settings, flags, passwords and email checks, and chooses
 * how a failure is treated. Edits to settings, flags and user data are marked as changes, so that
 * player data fetched meanwhile can be recognised as possibly outdated. The reading calls carry no
 * such mark, even where they use POST.
 */
#include "logic/GameConstants.h"
#include "logic/server/parameters.h"
#include "logic/server/ServerCallManager.h"

void ServerCallManager::getUserData(const QString &userId, const QString &deviceToken, const QString &refererLink,
                                    Done done, Failed failed) {
    QJsonObject parameters{{"userId", userId}};
    addText(parameters, "deviceToken", deviceToken);
    addText(parameters, "fromLink", refererLink);
    // An empty body counts as a failure here, and the caller must tell the player, as no pop-up is
    // shown.
    ask(HttpRequest::Get, "user/data/", parameters, std::move(done), std::move(failed), OnFailure::CallerTells);
}

// `account` is taken by value because a field is added before it is sent; an `isPremium` given by
// the caller is overwritten.
void ServerCallManager::getOrCreateVasto(QJsonObject account, Done done, Failed failed) {
    account["isPremium"] = GameConstants::instance().isPremium;
    ask(HttpRequest::Post, "user/get-create-vasto/", account, std::move(done), std::move(failed),
        OnFailure::CallerTells);
}

void ServerCallManager::getUserConfig(const QString &userId, Done done) {
    get("user/config/", {{"userId", userId}, {"isPremium", GameConstants::instance().isPremium}}, std::move(done), {},
        OnFailure::Log);
}

void ServerCallManager::updateUser(const QJsonObject &changes, Done done, Failed failed) {
    // Built by hand because `change` does not insist on an answer and `ask` does not count as a
    // change, while this needs both.
    call({.method = HttpRequest::Post,
          .path = "user/update/",
          .parameters = changes,
          .done = std::move(done),
          .failed = std::move(failed),
          .isAnswerNeeded = true,
          .isChange = true});
}

void ServerCallManager::setAdvancedSettings(const QJsonObject &settings, Done done, Failed failed) {
    change("user/updatepush-status/", settings, std::move(done), std::move(failed));
}

void ServerCallManager::getUserFlags(const QString &userId, Done done) {
    post("user/flags/get/", {{"userId", userId}}, std::move(done), {}, OnFailure::Log);
}

// A failure is only logged: `done` does not run then, and the caller has no other sign of it.
void ServerCallManager::setUserFlags(const QString &userId, const QStringList &flags, Done done) {
    change("user/flags/update/", {{"userId", userId}, {"flags", QJsonArray::fromStringList(flags)}}, std::move(done),
           {}, OnFailure::Log);
}

void ServerCallManager::deleteUserFlags(const QString &userId, const QStringList &flags, Done done) {
    change("user/flags/delete/", {{"userId", userId}, {"flags", QJsonArray::fromStringList(flags)}}, std::move(done),
           {}, OnFailure::Log);
}

void ServerCallManager::updatePassword(const QJsonObject &password, Done done, Failed failed) {
    post("user/updatepassword/", password, std::move(done), std::move(failed));
}

// Without a `userId` among the fields `send` adds no token, so this works for somebody who is not
// signed in.
void ServerCallManager::resetPassword(const QString &email, const QString &locale, Done done, Failed failed) {
    post("user/passwordemail/", {{"email", email}, {"locale", locale}}, std::move(done), std::move(failed));
}

void ServerCallManager::validateEmail(const QString &userId, const QString &email, const QString &locale, Done done,
                                      Failed failed) {
    post("user/verify-email/", {{"userId", userId}, {"email", email}, {"locale", locale}, {"mailType", "welcome"}},
         std::move(done), std::move(failed));
}

// Same path as `validateEmail`, but without user and mail type, and therefore without a token.
void ServerCallManager::validateEmailAgain(const QString &email, const QString &locale, Done done, Failed failed) {
    post("user/verify-email/", {{"email", email}, {"locale", locale}}, std::move(done), std::move(failed));
}
