/*
 * Keeps one signed-in flag for two game services and passes achievements and scores to one of
 * them. The constructor ties the signals of both to the flag, then starts both sign-ins. Until one
 * succeeds, and again after a sign-out, the public reporting methods return at once. Where Google
 * Play is supported it gets the reports, else Game Center, and the two use different ids.
 */
#include "logic/managers/GameCenterManager.h"

#include "logic/GameConfig.h"
#include "logic/Logger.h"
#include "logic/values/PlayerNumbers.h"

namespace {

const QString GROUP = "grp.trivella.free."; // in both editions

} // namespace

GameCenterManager &GameCenterManager::instance() {
    // The current World owns the object and, as a friend, can reach the private constructor.
    return World::current().get<GameCenterManager>();
}

GameCenterManager::GameCenterManager() {
    // The flag and the text are copied into the listener, which runs long after this helper has
    // returned. The last signal to arrive decides the flag.
    const auto activate = [this](Signal<> &signal, bool activated, const QString &line) {
        _life.add(signal, [=, this] {
            _activated = activated;
            Logger::info(line);
        });
    };
    activate(_gameCenter.authenticated, true, "GameCenter player authenticated");
    activate(_gameCenter.notAuthenticated, false, "GameCenter player not authenticated");
    activate(_googlePlay.onSignInSuccess, true, "Google Play player signed in");
    activate(_googlePlay.onSignInFail, false, "Google Play player not signed in");
    activate(_googlePlay.onSignOutSuccess, false, "Google Play player signed out");
    _life.add(_gameCenter.achievementReported, [] { Logger::info("GameCenter onLocalPlayerAchievementReported"); });
    _life.add(_gameCenter.scoreReported, [] { Logger::info("GameCenter onLocalPlayerScoreReported"); });
    _life.add(_gameCenter.achievementReportFailed,
              [] { Logger::error("GameCenter onLocalPlayerAchievementReportFailed"); });
    _life.add(_gameCenter.scoreReportFailed, [] { Logger::error("GameCenter onLocalPlayerScoreReportFailed"); });
    Logger::info(_gameCenter.isSupported() ? "GameCenter supported" : "GameCenter not supported");
    if (!isUsingGooglePlay())
        Logger::info("Games Service is not supported");
    // The sign-ins come after the listeners, so that even an answer given at once is noticed.
    _gameCenter.authenticateLocalPlayer();
    _googlePlay.startAtLaunch();
}

void GameCenterManager::updateAchievements(const std::vector<JsonReader> &achievements) {
    if (!_activated)
        return;
    for (const JsonReader &achievement : achievements)
        if (achievement.flag("completed") || achievement.flag("started"))
            reportAchievement(achievement);
    updateHighscore(BestWeeklyScoreUIManager::get());
}

void GameCenterManager::reportAchievement(const JsonReader &achievement) {
    const bool isCompleted = achievement.flag("completed"), isGradual = achievement.flag("maxType");
    const double goal = achievement.real("goal");
    // A share from 0 to 1 as long as progress stays within the goal: 3 of 12 gives 0.25. A
    // completed one counts as 1 whatever its numbers say, and one without steps as 0 until then.
    // The test of the goal prevents a division by zero.
    const double progress = isCompleted ? 1 : isGradual && goal > 0 ? achievement.real("progress") / goal : 0;
    if (!isUsingGooglePlay())
        return _gameCenter.reportAchievement(GROUP + achievement.text("id"), progress);
    // A gradual one that is marked as started goes with its share, even when completed. Other
    // completed ones go without a share, and one that is started but not gradual is not sent at
    // all.
    if (achievement.flag("started") && isGradual)
        _googlePlay.reportAchievement(achievement.text("androidId"), progress);
    else if (isCompleted)
        _googlePlay.reportAchievement(achievement.text("androidId"));
}

void GameCenterManager::updateHighscore(int score) {
    // Checked here too, as this method is also called by itself.
    if (!_activated)
        return;
    if (isUsingGooglePlay())
        _googlePlay.reportScore(GameConfig::GOOGLE_PLAY_LEADERBOARD, score);
    else
        _gameCenter.reportScore(GROUP + "highscore", score);
}

void GameCenterManager::showAchievements() {
    if (!_activated)
        return;
    if (isUsingGooglePlay())
        _googlePlay.showStandardAchievements();
    else
        _gameCenter.showStandardAchievements();
}
