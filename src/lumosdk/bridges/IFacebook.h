#pragma once
#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/utils/Future.h"

#include <QStringList>

// The social network. By itself it is not there: nobody is signed in, and requests fail.
//
// A request fails with CANCELLED_BY_USER when the player refuses or closes it, else with the network's own text.
class IFacebook {
public:
    // A post on a wall, which the player sees and confirms. Without a recipient it goes on the player's own.
    struct WallPost {
        QString name, picture, link, caption, description;
        QString to = {}, message = {};
        QString source = {};      // address of a film or a sound in place of the picture
        QJsonObject actions = {}; // more links beneath it
    };

    virtual ~IFacebook() = default;

    virtual bool isFacebookSupported() const { return false; }
    // The suffix tells the editions apart when the network's own app leads back to the game.
    virtual void initFacebook(const QString &appId, const QString &urlSuffix) {}
    virtual void activateApp() {}

    virtual bool isLogIn() const { return false; }
    bool isLogOut() const { return !isLogIn(); }
    virtual Future<> loginWithFacebook() { return Future<>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
    // The same, for an account that gains this way to sign in.
    virtual Future<> pairWithFacebook() { return Future<>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
    virtual void logout() {}
    // Empty without a log-in.
    virtual QString getAccessToken() const { return {}; }
    virtual double getExpirationTimestamp() const { return 0; }

    virtual bool hasPermissions(const QStringList &permissions) const { return false; }
    // Takes over the `permissions` of a profile that came another way than through `getMyUserInfo`. Without a list in
    // them nothing counts as allowed.
    virtual void storePermissions(const QJsonObject &permissions) {}
    virtual Future<> askReadPermissions(const QStringList &permissions) { return loginWithFacebook(); }
    virtual Future<> askPublishPermissions(const QStringList &permissions) { return loginWithFacebook(); }

    // The player's profile with at least the `id`.
    virtual Future<QJsonObject> getMyUserInfo(const QStringList &fields = {}) { return noAnswer(); }
    virtual Future<QJsonObject> getUserInfo(const QString &facebookId, const QStringList &fields = {}) {
        return noAnswer();
    }
    virtual Future<QJsonObject> getFriends() { return noAnswer(); }
    virtual Future<QJsonObject> getInvitableFriends() { return noAnswer(); }

    // Succeeds with `params`, the query text that names the request and the invited. Without ids the player picks them.
    virtual Future<QJsonObject> inviteFriends(const QString &message, const QStringList &facebookIds,
                                              const QJsonObject &data = {}) {
        return noAnswer();
    }
    // Takes back the invitations that the player has received and not answered.
    virtual void deleteInvites() {}

    virtual Future<QJsonObject> post(const WallPost &post) { return noAnswer(); }
    // The same without asking the player.
    virtual Future<QJsonObject> postWithGraphApi(const WallPost &post) { return noAnswer(); }

    // The word before the names of the game's own actions.
    virtual QString openGraphNameSpace() const { return {}; }
    // Tells the player's friends of something done in the game, if the player allows it.
    virtual void postOGAction(const QString &action, const QJsonObject &parameters) {}
    virtual Future<QJsonObject> queryOpenGraph(const QString &path, const QJsonObject &parameters) {
        return noAnswer();
    }
    virtual Future<QJsonObject> likeOnFacebookAction(const QJsonObject &parameters) { return noAnswer(); }
    virtual void unlikeOnFacebookAction(const QString &likeId) {}

    // Asks whether the player likes a page, which is known from then on.
    virtual void fetchLikePageOnFacebook(const QString &pageId) {}
    virtual bool isLikingPageOnFacebook(const QString &pageId) const { return false; }

private:
    static Future<QJsonObject> noAnswer() { return Future<QJsonObject>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
};
