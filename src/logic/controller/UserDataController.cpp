/*
 * Takes the server's answer about the player into the game and tells what is new in it. onUserData
 * handles the answer for a player who is signed in; setupUserData can also create the user. It
 * stores the news first, then rebuilds the list of challenges, and then refreshes what depends on
 * them. Only after that does followReferral show news and follow links. News waits in the user's
 * untoldNews, which is stored locally, so it outlasts a restart until it is told.
 */
#include "logic/controller/UserDataController.h"

#include "logic/controller/ChatController.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/ShopController.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IQuizScreens.h"
#include "logic/server/Errors.h"
#include "logic/showtimes/FandangoUtils.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/time/isRecent.h"

namespace {

constexpr qint64 SERVER_KNOWS = 300; // seconds after which the server has surely heard of a deletion

// Where the server may lead the player, by the members of its answer, in this order.
constexpr const char *LINKS[]{"startChallenge", "showPlaylistInfo", "showPlaylistShop", "showPlaylists", "showVip"};

// Whether the suggested opponents should have been renewed by now. Each time is told once, since the server may repeat
// it.
bool isRenewalMissed(const JsonReader &answer) {
    if (!answer.isSent("bestMatchesDate"))
        return false;
    auto &clock = BestMatchesClockUIManager::instance();
    // Read before initClock replaces it. A date that is new and already past gives true; the same
    // date sent again leaves the moment as it was and gives false, and so does a date still ahead.
    const qint64 known = clock.countdown().moment();
    clock.initClock(answer.int64("bestMatchesDate"));
    return clock.countdown().moment() != known && clock.countdown().secondsLeft() <= 0;
}

} // namespace

// A failed answer ends in a pop-up that logs the player out, and an unusable one in setupUserData;
// neither gets as far as the links, the badge or the events below.
void UserDataController::onUserData(const JsonReader &answer) {
    if (!_game.getUser())
        return;
    const GameUser &user = *_game.getUser();
    _game.trackerManager->stopTimedEvent(AnalyticsConstants::LOADING_EVENT);
    // An age of 0 or less is not passed on to the analytics, and then neither is the gender.
    if (user.age > 0)
        _game.trackerManager->setUserInfo(user.age, user.gender);
    if (answer.isSent("error") || !answer.isSent("user")) {
        const QString code = answer.text("error");
        // An answer with neither a user nor an error code is treated like an unknown user.
        const bool isUnknown = code.isEmpty() || code == Errors::UNKNOWN_USER;
        Logger::error("Error getting user data", code);
        return _game.homeNews.tell([=, this] {
            _game.showErrorPopup(
                {}, TranslationManager::getText(isUnknown ? "UNKNOWN_USER_POPUP_BODY" : "SERVER_ERROR_POPUP_BODY"),
                [this] { _game.logout(); });
        });
    }
    if (!setupUserData(answer))
        return;
    // Has to follow setupUserData, which puts the links and the news of this answer into
    // untoldNews.
    followReferral(answer);
    // Counted after the challenges have been replaced, so that the badge shows those of this
    // answer.
    const int pending = _game.quizController->getPendingChallengeNumber();
    _game.pushNotificationManager->setBadgeNumberValue(pending);
    // Only an answer that got this far uses up the flag. If the first one fails, the start is
    // logged with the next good one.
    if (std::exchange(_isFirstAnswer, false)) {
        _game.trackerManager->logEvent(AnalyticsConstants::APP_STARTED_EVENT, {{"pendingChallenges", pending}});
        _game.trackerManager->setUserId(_game.getUserId());
    }
    _game.trackerManager->logEvent(AnalyticsConstants::MAIN_SCREEN_EVENT);
}

// Needs the challenges and a complete player; without them it logs out and says false before
// anything is changed. It does not rely on a user being there, and creates one from the id if
// needed.
bool UserDataController::setupUserData(const JsonReader &answer) {
    const JsonReader user = answer.object("user");
    if (!answer.isSent("pvp") || !GameUser::isPlayer(user)) {
        _game.logout();
        _game.showErrorPopup({}, TranslationManager::getText("SERVER_ERROR_POPUP_BODY"));
        return false;
    }
    // Asked before the user is created, as the answer would be no from then on. The steps for a
    // new user below depend on it.
    const bool isNew = !_game.getUser();
    if (isNew)
        _game.session.user = GameUser::withChoicesOf(user.text("id"));
    _game.getUser()->updateWithObject(user);
    if (isNew) {
        _game.sessionController->applyChoices();
        _game.sessionController->advertiseNearby();
    }
    if (isNew && answer.flag("isNewPlayer"))
        _game.trackerManager->logEvent(_game.getUser()->facebookId.isEmpty()
                                           ? AnalyticsConstants::CREATE_WITH_USERNAME_EVENT
                                           : AnalyticsConstants::CREATE_FACEBOK_ACCOUNT_EVENT);

    // The order matters from here: the news needs the user, and refreshLumoInfo goes through the
    // challenges that takeChallenges has just put in place.
    keepNews(answer);
    takeChallenges(answer.objects("pvp"));
    refreshLumoInfo();
    _game.friendsController->fetchDisplayedFriends();
    if (!_game.session.pvpStatusArray->empty())
        _game.localRetentionController->cancelRetention();
    if (answer.isSent("timestamp"))
        _game.weeklyTournamentController->setWeeklyScoreResetTimestamp(answer.int64("timestamp"));
    takeNewChallenges(answer);
    // isRenewalMissed stands first because it also sets the clock. The other way round, the clock
    // would miss the new date whenever the matches have not been fetched.
    if (isRenewalMissed(answer) || !_game.pvpController->bestMatchFetched())
        _game.pvpController->fetchBestMatchesDetails();
    _game.quizScreens.hideResetWeeklyScoreAnimation(_game.session.pvpStatusArray);
    answer.update(_game.quizController->createGameInARow, "quizToCreate");
    if (_game.quizController->featuredPlaylistExpired())
        _game.quizController->fetchFeaturedPlaylist();
    _game.adManager->setupUserInfo();
    doDailyTracking();
    FandangoUtils::instance().getDataFromZipCode(_game.getUser()->zipCode);
    _game.homeRefresh->onData();
    return true;
}

// Replaces the session's list with the challenges of the answer, while screens keep the objects
// they already hold. What the server may not know yet, such as deletions and nudges, is put back
// on top of its data.
void UserDataController::takeChallenges(const std::vector<JsonReader> &challenges) {
    const qint64 now = World::current().clock.wallTime() / 1000;
    auto &deleted = _game.pvpController->deletedPvps;
    // A deletion only needs to be remembered until the server knows of it. Made at second 1000, it
    // still counts at 1100 and is forgotten by 1400.
    std::erase_if(deleted, [now](const auto &deletion) { return !isRecent(deletion.second.at, now, SERVER_KNOWS); });
    const auto list = emptyList<PvPStatus>();
    for (const JsonReader &json : challenges) {
        PvPStatus news;
        news.initWithObject(json, _game.getUserId(), now);
        // Screens that have shown the challenge before go on with what is new.
        auto challenge = _game.pvpController->getPvpStatus(news.opponentId);
        // If the answer has two challenges with one opponent, both find the same old object. The
        // second gets its own, or it would overwrite the first, which is already in the list.
        if (!challenge || std::ranges::count(*list, challenge))
            challenge = std::make_shared<PvPStatus>();
        *challenge = std::move(news);
        const auto deletion = deleted.find(challenge->opponentId);
        // A quiz that is newer than the deleted one means that the game has begun again. With a
        // deletion noted at quizCreatedAt 100, a quiz from 100 stays deleted and one from 150
        // shows. Without a quiz it stays deleted.
        const bool isNewGame =
            deletion != deleted.end() && challenge->quiz && challenge->quiz->createdAt > deletion->second.quizCreatedAt;
        if (deletion != deleted.end() && !isNewGame)
            challenge->deleterId = _game.getUserId();
        challenge->canPostOnOpponentWall = _game.getUser()->fbPostSettingsForMsg.value(challenge->opponentId).toBool();
        const auto &nudges = _game.chatController->nudgedFriends;
        if (const auto nudge = nudges.find(challenge->opponentId); nudge != nudges.end())
            challenge->updateLastNotification(nudge->second);
        // Asked last, when deleterId and the last notification have their final values.
        if (challenge->isShownToUser(_game.getUserId()))
            list->push_back(challenge);
    }
    _game.session.pvpStatusArray = list;
    _game.quizController->upload.onChallengesKnown();
    // The session already holds this very list, so sorting it here puts the session's in order
    // too. onChallengesReplaced follows only then.
    PvPStatus::sortOnPriority(*list);
    _game.quizController->onChallengesReplaced();
    // Challenges may be new objects now, so each friend has to be connected again.
    for (const auto &person : *_game.session.friendsArray)
        _game.friendsController->connectWithChallenge(person);
}

// An answer without the array leaves the known details alone, whereas an empty array clears them.
void UserDataController::takeNewChallenges(const JsonReader &answer) {
    if (!answer.value("newChallenges").isArray())
        return;
    _game.matchProxy.newChallengesDetails->clear();
    for (const JsonReader &json : answer.objects("newChallenges"))
        _game.matchProxy.newChallengesDetails->push_back(_game.pvpController->addDetails(json));
}

// Shows the challenges at once with the opponents that are cached, then asks for the others and
// shows them again. The future is complete at once if nobody is missing.
Future<> UserDataController::refreshLumoInfo() {
    // It reads the session's list when it runs and captures none, so after a fetch it fills the
    // list that stands by then.
    const auto show = [this] {
        for (const auto &challenge : *_game.session.pvpStatusArray) {
            const LumoUser *opponent = UserService::instance().getCachedUserById(challenge->getOpponentVastoId());
            if (opponent)
                challenge->setLumoInfo(*opponent);
        }
        _game.homeScreens.refreshQuizList(_game.session.pvpStatusArray);
    };
    QStringList unknown;
    for (const auto &challenge : *_game.session.pvpStatusArray) {
        // Opponents without an id are left out, as there is nothing to ask for.
        const QString id = challenge->getOpponentVastoId();
        if (!id.isEmpty() && !UserService::instance().getCachedUserById(id))
            unknown << id;
    }
    show();
    if (unknown.isEmpty())
        return Future<>::completed();
    return UserService::instance()
        .getUsers(unknown)
        .onError([](const ServerError &error) { Logger::error("The opponents are not known", error.type()); })
        .map(_game.ofPlayer.guard(show));
}

// Adds to the news from earlier answers instead of replacing it; only a member sent again takes
// the place of the old one. The user must be there already.
void UserDataController::keepNews(const JsonReader &answer) {
    QJsonObject &news = _game.getUser()->untoldNews;
    const QJsonObject before = news;
    // Only a real true is news. Any other value is left to followReferral, which reads it from the
    // answer itself.
    if (answer.value("pvpReset") == QJsonValue(true))
        news["pvpReset"] = true;
    // Kind and amount go under one key, so that they are stored, told and removed together.
    if (answer.isSent("showBonus"))
        news["showBonus"] = QJsonObject{{"kind", answer.value("showBonus")}, {"amount", answer.value("bonusAmount")}};
    for (const char *link : LINKS)
        if (answer.isSent(link))
            news[link] = answer.value(link);
    // Comparing with the copy saves a write when the answer brought nothing new.
    if (news != before)
        _game.getUser()->storeLocally();
    if (answer.isSent("resetFeaturedPlaylist"))
        _game.quizController->expireFeaturedPlaylist();
}

// The news stays in untoldNews until homeNews gets to it, so it is not lost if the game ends
// before.
void UserDataController::tellNews(const QString &key, std::function<void(const JsonReader &)> show) {
    if (!_game.getUser()->untoldNews.contains(key))
        return;
    _game.homeNews.tell([=, this] {
        // Two answers can each queue the same news. The first to run takes it out, and the second
        // finds it undefined.
        const QJsonValue news = _game.getUser()->untoldNews.take(key);
        if (news.isUndefined()) // an answer before has told it as well
            return;
        // Stored without the news before it is shown, so that it is not told again after a
        // restart.
        _game.getUser()->storeLocally();
        show(JsonReader(news.toObject()));
    });
}

// Tells the news and follows at most the links for which a referral screen can still be displayed,
// in the order of the tests below.
void UserDataController::followReferral(const JsonReader &answer) {
    tellNews("pvpReset", [this](const JsonReader &) {
        _game.quizScreens.showResetWeeklyScoreAnimation(_game.session.pvpStatusArray, false);
    });
    // Sent but not true, as with false, means that no reset is to be shown; the details of new
    // challenges may then show instead.
    if (answer.isSent("pvpReset") && answer.value("pvpReset") != QJsonValue(true) &&
        GameConstants::instance().randomVersion == 1)
        _game.pvpController->showNewChallengeDetails();
    GameUser &user = *_game.getUser();
    const JsonReader links(user.untoldNews);
    // All links go before the first is followed, and the user is stored without them. A link that
    // finds no room now is therefore dropped and does not come up at a later start.
    for (const char *link : LINKS)
        user.untoldNews.remove(link);
    user.storeLocally();
    // The first that leaves the home list keeps the others from it.
    const auto leadsOn = [&](const char *link) {
        return links.isSent(link) && _game.currentScreen.canDisplayReferralScreen();
    };
    if (leadsOn("startChallenge"))
        _game.pvpController->challengeFromSuggestedPlayerId(links.text("startChallenge"));
    if (leadsOn("showPlaylistInfo"))
        _game.shopController->showPlaylistInfo(links.text("showPlaylistInfo"), "deeplinking");
    if (leadsOn("showPlaylistShop"))
        _game.shopController->showGenreList("deeplinking");
    // Unlike the links, a bonus is not dropped when another screen is in the way. It goes through
    // homeNews, and the user data is fetched again once it is shown.
    tellNews("showBonus", [this](const JsonReader &bonus) {
        _game.homeScreens.showBonusPopUp(bonus.text("kind"), bonus.int32("amount"));
        _game.homeRefresh->getUserData(HomeRefresh::BONUS);
    });
    if (leadsOn("showPlaylists")) {
        // Set before the shop opens, so that the list is shown with the number from the link.
        user.numberOfFreePlaylistsAvailable = links.int32("showPlaylists");
        _game.shopController->showGenreList();
    }
    if (leadsOn("showVip"))
        _game.shopController->showVipShop("link");
}

void UserDataController::getUserConfig() {
    _game.serverCallManager.getUserConfig(_game.getUserId(), [this](const JsonReader &answer) {
        // The config is changed in place, and the update is triggered only when all of the answer
        // is in.
        _game.session.userConfig->ingest(answer);
        _game.session.userConfig.triggerUpdate();
    });
}

// Counts 86400 seconds from the last time, not calendar days: after 23 hours it does nothing,
// after 25 it runs again.
void UserDataController::doDailyTracking() {
    constexpr qint64 DAY = 86400; // seconds
    GameUser &user = *_game.getUser();
    const qint64 now = World::current().clock.wallTime() / 1000;
    if (isRecent(user.lastDailyTrackingTimestamp, now, DAY))
        return;
    Logger::info("Doing daily tracking");
    // Noted and stored before anything is sent, so that another answer soon after, or a restart,
    // does not track the same day twice.
    user.lastDailyTrackingTimestamp = now;
    user.storeLocally();
    _game.facebookController->refreshPermissions();
    const QJsonObject properties{{"userUnansweredCount", 0},
                                 {"opponentUnansweredCount", 0},
                                 {"hasPublishPermission", _game.hasFacebookPublishPermissions()}};
    const auto log = [&](const QString &group) {
        _game.trackerManager->logEvent(AnalyticsConstants::DAILY_STATS_EVENT + (' ' + group), properties);
    };
    // Each group gets an event of its own: one for Vip or Normal, and a second for the gender if
    // it is known.
    log(_game.isCurrentUserVip() ? "Vip" : "Normal");
    if (!user.gender.isEmpty())
        log(user.gender);
}
