#pragma once
#include "lumosdk/services/facebook/LumoFacebookProfile.h"
#include "lumosdk/utils/Future.h"

// What the platform adds to the social network: it remembers the people there, and marks what the player sends, so that
// it knows who has come through whom.
class FacebookService {
public:
    // After how many seconds a profile is asked for anew.
    static inline double FACEBOOK_PROFILE_EXPIRATION_TIME = 86400;

    static FacebookService &instance();

    std::vector<LumoFacebookProfile *> getCachedFacebookProfiles() const;
    LumoFacebookProfile *getCachedFacebookProfile(const QString &facebookId) const;
    // Without fields the network's adapter chooses them.
    Future<LumoFacebookProfile *> getFacebookProfile(const QString &facebookId, const QStringList &fields = {});

    // Invites friends, with data for the app that they then open. Fails as `IFacebook` does, and without a player.
    Future<QJsonObject> sendRequest(const QString &message, const QStringList &friends = {},
                                    const QJsonObject &custom = {}, const QString &referral = {});
    // Tells of something that the player has done.
    void shareAction(const QString &actionName, const QJsonObject &params, const QString &referral = {}) const;
    // Names the player in the data, and in each link to this app's server.
    QJsonObject addTrackingToData(QJsonObject data, const QString &referral = {}) const;

    // Takes a payload of the network in. None without an id.
    LumoFacebookProfile *processFacebookProfileData(const QJsonObject &payload, bool setUpdateTime = false);
};
