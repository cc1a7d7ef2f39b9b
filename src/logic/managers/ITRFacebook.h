#pragma once
#include "lumosdk/bridges/IFacebook.h"
#include "lumosdk/constants/LumoSdkErrors.h"

// The social network, as the game uses it. By itself it is not there: nobody is signed in, and requests fail.
//
// A request fails with CANCELLED_BY_USER when the player refuses or closes it, else with the network's own text.
class ITRFacebook : public IFacebook {
public:
    // A post on a wall, which the player sees and confirms. Without a recipient it goes on the player's own.
    struct WallPost {
        QString name, picture, link, caption, description;
        QString to = {};
    };

    // The suffix tells the editions apart when the network's own app leads back to the game.
    virtual void initFacebook(const QString &appId, const QString &urlSuffix) {}
    virtual void activateApp() {}

    virtual bool isLogIn() const { return false; }
    Future<> loginWithFacebook() override { return Future<>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
    Future<> pairWithFacebook() override { return Future<>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
    void logout() override {}
    QString getAccessToken() const override { return {}; }

    virtual bool hasPermissions(const QStringList &permissions) const { return false; }
    virtual Future<> askReadPermissions(const QStringList &permissions) { return loginWithFacebook(); }
    virtual Future<> askPublishPermissions(const QStringList &permissions) { return loginWithFacebook(); }

    Future<QJsonObject> getMyUserInfo(const QStringList &fields = {}) override { return noAnswer(); }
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

    // Whether the player likes the page of this id there, as far as the game has been told.
    virtual bool isLikingPageOnFacebook(const QString &pageId) const { return false; }
    virtual Future<QJsonObject> post(const WallPost &post) { return noAnswer(); }
    // Tells the player's friends of something done in the game, if the player allows it.
    virtual void postOGAction(const QString &action, const QJsonObject &parameters) {}
    virtual Future<QJsonObject> likeOnFacebookAction(const QJsonObject &parameters) { return noAnswer(); }
    virtual void unlikeOnFacebookAction(const QString &likeId) {}

private:
    static Future<QJsonObject> noAnswer() { return Future<QJsonObject>::failed(LumoSdkErrors::FACEBOOK_ERROR); }
};
