#pragma once
#include "platform/data/JsonReader.h"

// Achievements, and the notices of new ones.
class IAchievementScreens {
public:
    virtual ~IAchievementScreens() = default;
    virtual void showAchievements(bool isOwnProfile = true) = 0;
    virtual void showAchievementsList(const std::vector<JsonReader> &achievements) = 0;
    // Each waits until those before it have gone.
    virtual void queueAchievementNotification(const QString &name, const QString &imageUrl) = 0;
};
