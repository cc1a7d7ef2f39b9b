#pragma once
#include "lumosdk/bridges/IFacebook.h"
#include "platform/bridges/FacebookBridge.h"
#include "util/Context.h"

#include <QHash>
#include <QSet>

// The social network of a phone. Each request ends by itself, also where the network never answers.
class FacebookMobile final : public IFacebook {
public:
    FacebookMobile();

    bool isFacebookSupported() const override { return _bridge.isSupported(); }
    void initFacebook(const QString &appId, const QString &urlSuffix) override { _bridge.init(appId, urlSuffix); }
    void activateApp() override { _bridge.activateApp(); }

    bool isLogIn() const override { return _bridge.isSessionOpen(); }
    Future<> loginWithFacebook() override;
    Future<> pairWithFacebook() override { return loginWithFacebook(); }
    void logout() override;
    QString getAccessToken() const override { return _bridge.accessToken(); }
    double getExpirationTimestamp() const override { return _bridge.expirationTimestamp(); }

    bool hasPermissions(const QStringList &permissions) const override;
    void storePermissions(const QJsonObject &permissions) override;
    Future<> askReadPermissions(const QStringList &permissions) override;
    Future<> askPublishPermissions(const QStringList &permissions) override;

    Future<QJsonObject> getMyUserInfo(const QStringList &fields = {}) override;
    Future<QJsonObject> getUserInfo(const QString &facebookId, const QStringList &fields = {}) override;
    Future<QJsonObject> getFriends() override;
    Future<QJsonObject> getInvitableFriends() override;

    Future<QJsonObject> inviteFriends(const QString &message, const QStringList &facebookIds,
                                      const QJsonObject &data = {}) override;
    void deleteInvites() override;

    Future<QJsonObject> post(const WallPost &post) override;
    Future<QJsonObject> postWithGraphApi(const WallPost &post) override;

    QString openGraphNameSpace() const override;
    void postOGAction(const QString &action, const QJsonObject &parameters) override;
    Future<QJsonObject> likeOnFacebookAction(const QJsonObject &parameters) override;
    void unlikeOnFacebookAction(const QString &likeId) override;

    void fetchLikePageOnFacebook(const QString &pageId) override;
    bool isLikingPageOnFacebook(const QString &pageId) const override { return _likedPages.contains(pageId); }

private:
    // One that fails when nothing has come of it for long. While another app is in front, players may take their time:
    // they look for a password there, or wait for a code.
    template <class T> TriggerFuture<T> patientRequest();
    Future<QJsonObject> request(const QString &path, const QJsonObject &parameters = {}, const QString &method = "GET");
    Future<QJsonObject> openDialog(const QString &name, const QJsonObject &parameters);
    // After the player was asked for them.
    Future<> checkPermissions(const Future<> &asked, const QStringList &permissions);
    bool canPublish() const;

    FacebookBridge &_bridge = FacebookBridge::instance();
    QHash<QString, QString> _permissions; // what the network tells of each
    QSet<QString> _likedPages;
    Context _life;
    Context _inFront;   // paused while another app is there
    Context _ofSession; // ends with a log-out
    int _logIns = 0;    // since the last log-out: those that have worked or still wait
};
