#pragma once
#include <QString>

// The profile of a player, named by either id.
struct ProfileId {
    QString profileId = {}, profileFbId = {};

    bool getIsUserProfile(const QString &userId) const { return !profileId.isEmpty() && profileId == userId; }
};
