/*
 * Answers the calls of the screen manager that concern achievements. The screen is stacked and
 * then given its list in a separate call, so it has to be shown first. News of an achievement
 * waits its turn in the queue of notifications.
 */
#pragma once
#include "ui/notifications/AchievementNotification.h"
#include "ui/screenManager/ScreenManager.h"
#include "ui/screens/achievements/AchievementsScreen.h"

class AchievementScreens : public virtual ScreenManager {
    void showAchievements(bool isOwnProfile) override { stackScreen<AchievementsScreen>(isOwnProfile); }
    void showAchievementsList(const std::vector<JsonReader> &achievements) override {
        forward(&AchievementsScreen::setAchievementsList, achievements);
    }
    void queueAchievementNotification(const QString &name, const QString &imageUrl) override {
        queueNotification(std::make_shared<AchievementNotification>(name, imageUrl));
    }
};
