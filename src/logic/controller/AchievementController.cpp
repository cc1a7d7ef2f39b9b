/*
 * Fetches the player's progress from the game server and hands it to the screen and to the game
 * service of the device. Both users of the request share one method, which passes on only
 * well-formed answers. Another player's achievements come from the caller and are just shown, and
 * new ones from a quiz are queued as notifications.
 */
#include "logic/controller/AchievementController.h"

#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/GameCenterManager.h"
#include "logic/screens/IAchievementScreens.h"
#include "logic/texts/TranslationManager.h"
#include "util/UIUtils.h"

// Opens the screen first and fills in the list when the answer comes.
void AchievementController::showAchievements() {
    _game.trackerManager->startTimedEvent(AnalyticsConstants::OPEN_ACHIEVEMENTS_EVENT);
    _game.achievementScreens.showAchievements();
    const auto show = [this](const Achievements &list) { _game.achievementScreens.showAchievementsList(list); };
    getAchievementsProgress(
        [show = _game.ofScreen.guard(show)](const Achievements &achievements) mutable {
            // Only this call is guarded by the screen. The update of the game service below is not
            // tied to it, as it concerns the player and not what is shown.
            show(achievements);
            GameCenterManager::instance().updateAchievements(achievements);
        },
        _game.ofScreen.guard([this] { _game.serverCallManager.tellPlayer(); }));
}

// The list is at hand, so it follows at once. It does not go to the game service, which holds the
// player's own progress.
void AchievementController::showFriendAchievements(const Achievements &achievements) {
    _game.trackerManager->startTimedEvent(AnalyticsConstants::OPEN_ACHIEVEMENTS_EVENT);
    _game.achievementScreens.showAchievements(false);
    _game.achievementScreens.showAchievementsList(achievements);
}

void AchievementController::reportProgress() {
    // Without an active service nobody would use the answer, so the request is spared.
    if (GameCenterManager::instance().isActivated())
        getAchievementsProgress(
            [](const Achievements &achievements) { GameCenterManager::instance().updateAchievements(achievements); });
}

// An answer with an error, or without a list, is only logged: neither callback runs for it from
// here. `onNoAnswer` is left to the server call.
void AchievementController::getAchievementsProgress(std::function<void(const Achievements &)> callback,
                                                    Callback onNoAnswer) {
    _game.serverCallManager.getAchievementsProgress(
        _game.getUserId(),
        [callback = std::move(callback)](const JsonReader &answer) {
            if (answer.isSent("error"))
                Logger::error("Get Achievement Error", answer.text("error"));
            else if (!answer.value("achievements").isArray())
                Logger::error("Get Achievement Error", "Achievements not properly formated");
            else
                callback(answer.objects("achievements"));
        },
        std::move(onNoAnswer));
}

void AchievementController::handleAchievementResponse(const JsonReader &answer) {
    for (const JsonReader &achievement : answer.objects("newAchievements"))
        _game.achievementScreens.queueAchievementNotification(titleOf(achievement), achievement.text("image"));
}

// The level is put in as a Roman numeral, so level 4 reads "IV".
QString AchievementController::titleOf(const JsonReader &achievement) {
    return TranslationManager::getLabelledText(achievement.text("name"),
                                               UIUtils::intToRoman(achievement.int32("level")));
}
