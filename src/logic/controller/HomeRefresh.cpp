/*
 * Decides whether a reason to refresh leads to a request or only to drawing the list again, and
 * sees that no stale answer replaces newer data. getUserData passes a due reason to request, whose
 * answer ends in take or onNoAnswer; both dispatch ended. While a change is on its way to the
 * server the request is put off, and changesEnded picks it up again.
 */
#include "logic/controller/HomeRefresh.h"

#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/UserDataController.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IQuizScreens.h"

HomeRefresh::HomeRefresh(Game &game)
    : AbstractController(game) {
    // The next player starts without data or a last request, so the first refresh is due at once.
    // The request numbers go on counting and never repeat.
    game.loggedOut.add([this] {
        _lastRequest.reset();
        _hasData = _isUnderWay = _isOutOfDate = _isRetrying = false;
        _endLoading = {};
    });
    game.serverCallManager.changesEnded.add([this] {
        if (_isOutOfDate)
            getUserData(CHANGE);
    });
    ended.add([this](bool) { _game.quizController->upload.onTried(); });
}

void HomeRefresh::onStart() {
    // Here the data wait for the version check, while onActivation asks for both at once.
    checkVersion([this] { getUserData(START); });
    if (!_game.serverCallManager.hasInternetConnection())
        return;
    _game.currentScreen.showLoadingScreen();
    _endLoading = _game.ofScreen.guard([this] { _game.currentScreen.removeLoadingScreen(); });
}

void HomeRefresh::onActivation() {
    showRefresh(ACTIVATION);
    checkVersion({});
}

void HomeRefresh::checkVersion(Callback onRight) {
    _game.serverCallManager.checkVersion(_game.ofPlayer.guard([=, this](const ServerCallManager::Version &version) {
        _game.onCheckVersion(version);
        // With the wrong version no data are asked for here, so the animation that waits for them
        // must end.
        if (!version.isRight)
            return _game.quizScreens.hideResetWeeklyScoreAnimation(_game.session.pvpStatusArray);
        if (onRight)
            onRight();
        _game.userDataController->getUserConfig();
    }));
}

void HomeRefresh::showRefresh(Reason reason) {
    // Read once, before new data can change the answer. Three seconds after a refresh ACTIVATION
    // would be refused, but END_OF_WEEK still goes through.
    const bool isWeekOver = _game.weeklyTournamentController->hasReachedEndTournament();
    _game.homeScreens.showPvpListPullToRefresh();
    getUserData(isWeekOver ? END_OF_WEEK : reason);
    if (isWeekOver)
        _game.quizScreens.showResetWeeklyScoreAnimation(_game.session.pvpStatusArray, true);
}

void HomeRefresh::refreshGetUserDataIfNeeded() {
    if (_game.currentScreen.isPlayScreen() && shouldRefreshData())
        getUserData(STEP_BACK);
}

bool HomeRefresh::isAwaited() const {
    return _isUnderWay || _isOutOfDate;
}

bool HomeRefresh::isDue(Reason reason) const {
    // With a rest of -1 even 0 milliseconds are enough. With 5000, exactly 5000 are too few and
    // 5001 will do.
    return !_hasData || !_lastRequest || World::current().clock.now() - *_lastRequest > reason.rest;
}

void HomeRefresh::getUserData(Reason reason) {
    constexpr double STARTING = 5000; // until then every reason counts
    if (isDue(reason) || World::current().clock.now() < STARTING)
        request();
    else if (!_isUnderWay)
        showOldData();
    _game.sessionController->initClient(GameConstants::LUMO_SDK_REFRESH_FIELDS);
}

void HomeRefresh::request() {
    _lastRequest = World::current().clock.now();
    // Overlapping requests share one begun. It goes before the question whether something is
    // changing, so that what its listeners send is counted.
    if (!std::exchange(_isUnderWay, true))
        begun.dispatch();
    _isOutOfDate = _game.serverCallManager.isChanging(); // and once that has ended, the data are asked for
    if (_isOutOfDate)
        return;
    // If requests 4 and 5 are out and 5 answers first, _taken becomes 5; answer 4 is then too old,
    // and the data are asked for again.
    const int number = ++_requests;
    _game.serverCallManager.getUserData(
        _game.getUserId(), _game.deviceToken, _game.refererManager->getRefererLink(),
        [=, this, changes = _game.serverCallManager.changes()](const JsonReader &answer) {
            // What shows may be newer: a later answer was faster, or the player has bought or changed something.
            const bool isOutOfDate = number < _taken || _game.serverCallManager.hasChangedSince(changes);
            if (isOutOfDate) {
                if (_game.getUser())
                    _game.userDataController->keepNews(answer);
                return getUserData(CHANGE);
            }
            _taken = number;
            take(answer);
        },
        [=, this] {
            // An earlier request may fail unnoticed, since a later one is still expected to end
            // the refresh.
            if (number == _requests)
                onNoAnswer();
        });
}

bool HomeRefresh::takeFigures(const JsonReader &answer, int changes) {
    GameUser &user = *_game.getUser();
    if (_game.serverCallManager.hasElseChangedSince(changes) || !user.unsentResults.isEmpty()) {
        _isOutOfDate = true;
        return false;
    }
    if (answer.value("cash").isDouble())
        user.setCash(answer.int32("cash"));
    // If the answer has both keys, "powerups" is set last and counts.
    for (const char *key : {"powerup", "powerups"})
        if (answer.has(key))
            user.setPowerups(answer.int32(key));
    return true;
}

void HomeRefresh::take(const JsonReader &answer) {
    // Cleared first, so that a refresh started by a listener of ended dispatches begun again.
    _isUnderWay = _isRetrying = false;
    endLoading();
    _game.userDataController->onUserData(answer);
    ended.dispatch(true);
}

// The list tells of it if it shows by then.
void HomeRefresh::onNoAnswer() {
    endLoading();
    _game.quizScreens.hideResetWeeklyScoreAnimation(_game.session.pvpStatusArray);
    showOldData();
    // The flag is used up here whatever the connection, so only one failure stays silent, and none
    // does without a connection.
    const bool isRead = std::exchange(_isRetrying, false) && _game.serverCallManager.hasInternetConnection();
    if (!isRead && _game.currentScreen.isPlayScreen())
        _game.serverCallManager.tellPlayer();
    ended.dispatch(false);
}

void HomeRefresh::endLoading() {
    // Emptied before the call, so it runs only once.
    if (const Callback end = std::exchange(_endLoading, {}))
        end();
}

// Ends what waits for new data when none will come.
void HomeRefresh::showOldData() {
    _isUnderWay = false;
    _game.homeScreens.refreshQuizList(_game.session.pvpStatusArray);
}
