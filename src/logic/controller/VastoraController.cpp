/*
 * Asks the platform's server for two lists about the player's contacts. Both public methods only
 * choose a path and one extra field; `ask` adds the player's id and token, sends the request and
 * turns the outcome into one of two callbacks. `done` gets the parsed JSON, while `failed` gets no
 * details, as these go to the log.
 */
#include "logic/controller/VastoraController.h"

#include "logic/Game.h"
#include "logic/Logger.h"
#include "lumosdk/core/Lumo.h"
#include "platform/data/Json.h"
#include "platform/net/HttpTransport.h"

void VastoraController::getSuggestedFriendsFromCadenzo(Done done, Callback failed) {
    ask("/api/contact/suggestion/list", {{"type", "facebookFriends"}}, std::move(done), std::move(failed));
}

void VastoraController::getContactListLastTimestamp(Done done, Callback failed) {
    ask("/api/contact/list", {{"includeLastConnection", true}}, std::move(done), std::move(failed));
}

void VastoraController::ask(const QString &path, QJsonObject fields, Done done, Callback failed) {
    fields["userId"] = _game.getUserId();
    // Without a token the field is left out altogether, not sent empty.
    if (const QString token = _game.getServerToken(); !token.isEmpty())
        fields["authToken"] = token;
    HttpTransport::instance().send({.url = Lumo::settings().serverUrl + path, .fields = fields},
                                   _game.ofPlayer.guard([=](const HttpAnswer &answer) {
                                       // A failed request and a body that is not JSON both end as
                                       // an empty optional, and so take the same way out below.
                                       const auto decoded =
                                           answer.succeeded() ? parseJson(answer.text()) : std::nullopt;
                                       if (decoded)
                                           return done(JsonReader(*decoded));
                                       Logger::warn("The platform did not answer", path + " - " + answer.failure);
                                       // `failed` may be left out by the caller, but `done` is
                                       // called unchecked and must be a real function.
                                       if (failed)
                                           failed();
                                   }));
}
