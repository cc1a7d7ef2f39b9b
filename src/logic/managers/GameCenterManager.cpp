#include "logic/managers/GameCenterManager.h"

#include "logic/GameConfig.h"
#include "logic/Logger.h"
#include "logic/values/PlayerNumbers.h"

namespace {

const QString GROUP = "grp.trivella.free."; // in both editions

} // namespace

GameCenterManager &GameCenterManager::instance() {
    return World::current().get<GameCenterManager>();
}

GameCenterManager::GameCenterManager() {
    const auto activate = [this](Signal<> &signal, bool activated) {
        _life.add(signal, [this, activated] { _activated = activated; });
    };
    activate(_gameCenter.authenticated, true);
    activate(_gameCenter.notAuthenticated, false);
    activate(_googlePlay.onSignInSuccess, true);
    activate(_googlePlay.onSignInFail, false);
    activate(_googlePlay.onSignOutSuccess, false);
    _life.add(_gameCenter.achievementReportFailed, [] { Logger::error("GameCenter did not take an achievement"); });
    _life.add(_gameCenter.scoreReportFailed, [] { Logger::error("GameCenter did not take the score"); });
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
    const double progress = isCompleted ? 1 : isGradual && goal > 0 ? achievement.real("progress") / goal : 0;
    if (!isUsingGooglePlay())
        return _gameCenter.reportAchievement(GROUP + achievement.text("id"), progress);
    if (achievement.flag("started") && isGradual)
        _googlePlay.reportAchievement(achievement.text("androidId"), progress);
    else if (isCompleted)
        _googlePlay.reportAchievement(achievement.text("androidId"));
}

void GameCenterManager::updateHighscore(int score) {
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
