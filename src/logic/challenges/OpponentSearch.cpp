/*
 * Finds the player to challenge, by user name, e-mail address, friend record or id, and goes on to
 * `selectGenre`, or tells in a pop-up why it can't. Requests run under `ofScreen.guard`, with the
 * loading screen up while they last. What `selectGenre` is given depends on what is known of the
 * other: `opponentId` for somebody with an account in use, `inviteData` for a friend who does not
 * play, `dummyData` for a user who has not used this game.
 */
#include "logic/challenges/OpponentSearch.h"

#include "logic/controller/FriendsController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Friend.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/data/replaceFirst.h"

#include <QJsonDocument>

namespace {

const Failure NO_ANSWER{{}, "SERVER_ERROR_POPUP_TITLE", "TRY_AGAIN_LATER_ERROR_POPUP_BODY"};

// An account alone is not enough. Somebody who has never used this game counts as not found, just
// like a null user.
bool isPlayer(const LumoUser *user) {
    return user && !user->id().isEmpty() && user->profile() && user->profile()->hasUsedApp(LumoApp::TRIVELLA);
}

} // namespace

void OpponentSearch::validateOpponentEmailOrUsername(const QString &text) {
    _game.currentScreen.showLoadingScreen();
    text.contains('@') && text.contains('.') ? searchByEmail(text) : searchByUserName(text);
}

void OpponentSearch::searchByUserName(const QString &name) {
    _game.ofScreen.guard(UserService::instance().searchUserByUserName(name))
        .onSuccess([=, this](const LumoUser *user) {
            // A search can succeed and still bring nobody, so this case is told apart from the
            // errors below.
            if (isPlayer(user))
                challengeFound(*user);
            else
                showPlayerNotFound(replaceFirst(TranslationManager::getEmailText("USERNAME_NOT_FOUND_POPUP_BODY"),
                                                "{username}", name));
        })
        .onError([this](const ServerError &error) {
            Logger::warn("Opponent Username Validation error", error.type());
            constexpr auto INVALID = "USERNAME_INVALID_POPUP_TITLE";
            tellFailure(error.type(), {{{LumoSdkErrors::INVALID_INPUT}, INVALID, INVALID}, NO_ANSWER});
        });
}

void OpponentSearch::searchByEmail(const QString &email) {
    const LumoMe *me = Lumo::me();
    // The player's own address is recognised without a request, even one that is still pending and
    // whatever its case. If nothing is pending, the empty entry matches nothing, as `email`
    // contains an `@` here.
    const QStringList unverified{_game.sessionController->getPendingEmail()};
    if (me && me->account() && (me->account()->emails() + unverified).contains(email, Qt::CaseInsensitive))
        return challengeFound(*me);
    // Unlike a user name, an address without a player is of use: an invitation can be sent there.
    _game.ofScreen.guard(UserService::instance().searchUserByEmail(email))
        .onSuccess([=, this](const LumoUser *user) { isPlayer(user) ? challengeFound(*user) : offerInvitation(email); })
        .onError([this](const ServerError &error) {
            Logger::warn("Opponent Email Validation error", error.type());
            constexpr auto INVALID = "INVALID_EMAIL_POPUP_TITLE";
            tellFailure(error.type(), {{{LumoSdkErrors::INVALID_INPUT}, INVALID, INVALID}, NO_ANSWER});
        });
}

void OpponentSearch::challengeFound(const LumoUser &user) {
    // Compared by address, which fits the `*me` that `searchByEmail` passes on.
    if (&user == Lumo::me())
        return showPlayerNotFound("You cannot challenge yourself");
    _game.currentScreen.removeLoadingScreen();
    _game.quizController->selectGenre({{"opponentId", user.id()}});
}

void OpponentSearch::showPlayerNotFound(const QString &text) {
    _game.currentScreen.showOneButtonPopup(
        {.title = TranslationManager::getText("PLAYER_NOT_FOUND_POPUP_TITLE"), .text = text});
}

// Both buttons lead to the screen for a new game; "Yes" sends the e-mail first.
void OpponentSearch::offerInvitation(const QString &email) {
    _game.currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("PLAYER_NOT_FOUND_POPUP_TITLE"),
         .text = replaceFirst(TranslationManager::getEmailText("EMAIL_NOT_FOUND_POPUP_BODY"), "{email}", email),
         .onYes =
             [=, this] {
                 _game.shareController->sendShareInfoEmail(email);
                 _game.pvpController->showCreateGameScreen();
             },
         .onNo = [this] { _game.pvpController->showCreateGameScreen(); }});
}

// The id comes first, as it may be answered from the cache. The Facebook id serves friends without
// one, and a record with neither ends in the general error.
void OpponentSearch::challengeFromFriendList(const std::shared_ptr<Friend> &person) {
    if (!person->opponentId.isEmpty())
        challengeFromSuggestedPlayerId(person->opponentId);
    else if (!person->facebookId.isEmpty())
        challengeFacebookFriend(person);
    else
        _game.showErrorPopup();
}

void OpponentSearch::challengeFacebookFriend(const std::shared_ptr<Friend> &person) {
    // Somebody who does not play has no account to search for. Their name, picture and record go
    // along at once, without a request or a loading screen.
    if (!person->isPlaying)
        return _game.quizController->selectGenre(
            {{"inviteData", QJsonObject{{"fbName", person->getFullName()}, {"fbPictureUrl", person->pictureUrl}}},
             {"facebook", 1}},
            {}, person);
    // Shared by failed requests and by answers without a user. The latter have no error type, so
    // "Nobody" stands in as their code.
    const auto onFailed = [this](const QString &code) {
        tellFailure(code, {{{}, "CHALLENGE_WITH_FACEBOOK_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"}});
    };
    _game.currentScreen.showLoadingScreen();
    _game.ofScreen.guard(UserService::instance().searchUserByFacebookID(person->facebookId))
        .onSuccess([=, this](const LumoUser *user) {
            if (!user)
                return onFailed("Nobody");
            _game.currentScreen.removeLoadingScreen();
            _game.quizController->selectGenre({{"opponentId", user->id()}, {"facebook", 1}});
        })
        .onError([=](const ServerError &error) { onFailed(error.type()); });
}

void OpponentSearch::challengeFromSuggestedPlayerId(const QString &playerId) {
    // Takes nothing from the answer but reads the cache again. It thus serves both the direct way
    // and the one after a request, and a user who is still not there, or has no profile, ends in
    // the error pop-up.
    const auto challenge = [=, this] {
        _game.currentScreen.removeLoadingScreen();
        const LumoUser *user = UserService::instance().getCachedUserById(playerId);
        if (user && user->profile())
            challengeFromSuggestedPlayer(*user->profile());
        else
            _game.showErrorPopup({}, "Cannot find opponent");
    };
    // With the user in the cache, no request is made and no loading screen appears.
    if (UserService::instance().getCachedUserById(playerId))
        return challenge();
    _game.currentScreen.showLoadingScreen();
    _game.ofScreen.guard(UserService::instance().getUser(playerId)).onResult(challenge);
}

void OpponentSearch::challengeFromSuggestedPlayer(const LumoProfile &profile) {
    if (profile.hasUsedApp(LumoApp::TRIVELLA))
        return _game.quizController->selectGenre({{"opponentId", profile.id()}});
    // The game server has not met this one yet.
    const QJsonObject newcomer{{"userId", profile.id()},
                               {"facebookId", profile.facebookID()},
                               {"firstName", profile.firstName()},
                               {"lastName", profile.lastName()},
                               {"username", profile.userName()}};
    // Takes the place of `opponentId`: the whole record travels as JSON text in a single
    // parameter.
    _game.quizController->selectGenre(
        {{"dummyData", QString::fromUtf8(QJsonDocument(newcomer).toJson(QJsonDocument::Compact))}});
}

// Tells beforehand whether `challengefromProfile` would do without a power-up. The conditions in
// both must stay alike, or the player would be told one thing and charged another.
bool OpponentSearch::canChallengeWithoutPowerup(const QString &facebookId) const {
    return _game.isCurrentUserVip() || _game.friendsController->checkIfOpponentIdIsAFriend(facebookId);
}

void OpponentSearch::challengefromProfile(const QString &opponentId,
                                          const std::vector<std::shared_ptr<Genre>> &bestPlaylists,
                                          const QString &facebookId) {
    const bool isFriend = _game.friendsController->checkIfOpponentIdIsAFriend(facebookId);
    const bool isVip = _game.isCurrentUserVip();
    // The order matters: `takePowerUp` is reached when the other is no friend and the player no
    // VIP. If it gives false, nothing is selected or logged.
    if (!isFriend && !isVip && !_game.shopController->takePowerUp())
        return;
    _game.quizController->selectGenre({{"profile", 1}, {"opponentId", opponentId}}, bestPlaylists);
    // Friendship is named first, so a VIP who challenges a friend is logged as "No Power Up FB".
    const char *const type = isFriend ? "No Power Up FB" : isVip ? "No Power Up VIP" : "Power Up";
    _game.trackerManager->logEvent(AnalyticsConstants::CHALLENGE_FROM_PROFILE_EVENT, {{"type", type}});
}
