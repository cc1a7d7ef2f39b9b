#include "lumosdk/services/account/AccountService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/server/LumoUtils.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/login/FacebookSession.h"
#include "lumosdk/services/login/LumoPasswordUtil.h"
#include "lumosdk/services/shop/ShopService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/data/Json.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

#include <QRegularExpression>

static constexpr auto FILE_OF_USER = "lumoMyUserData.amf";

AccountService &AccountService::instance() {
    return World::current().get<AccountService>();
}

QString AccountService::validateUsername(const QString &name, bool forMe) const {
    static const QString RESERVED = "lumo_";
    static const QRegularExpression VALID(QRegularExpression::anchoredPattern("[a-z][a-z0-9_.]{1,24}"));
    static const QRegularExpression FIRST_CHARACTER("^[a-z]");
    if (name.isEmpty())
        return LumoSdkFeedback::NO_FEEDBACK;
    if (const LumoMe *me = Lumo::me(); forMe && name.startsWith(RESERVED) && !(me && name == RESERVED + me->id()))
        return LumoSdkFeedback::USERNAME_LUMO__RESERVED_ERROR;
    if (VALID.match(name).hasMatch())
        return LumoSdkFeedback::SUCCESS;
    if (!FIRST_CHARACTER.match(name).hasMatch())
        return LumoSdkFeedback::USERNAME_FIRST_CHARACTER_ERROR;
    if (name.size() < 2)
        return LumoSdkFeedback::USERNAME_TOO_SHORT_ERROR;
    return name.size() > 24 ? LumoSdkFeedback::USERNAME_TOO_LONG_ERROR : LumoSdkFeedback::USERNAME_DEFAULT_FORMAT_ERROR;
}

Future<QJsonObject> AccountService::validateEmail(const QString &email, bool checkAvail) const {
    if (email.isEmpty())
        return Future<QJsonObject>::failed(LumoSdkFeedback::NO_FEEDBACK);
    if (!LumoUtils::isValidEmailAddress(email))
        return Future<QJsonObject>::failed(LumoSdkErrors::INVALID_EMAIL);
    return checkAvail ? LumoSDKRequest::call("/user/email/check", {{"email", email}})
                      : Future<QJsonObject>::completed();
}

std::vector<LumoReminder *> AccountService::getCachedReminders() const {
    return Store::instance().getModelsOfType<LumoReminder>();
}

Future<LumoMe *> AccountService::updateMeProfile(const LumoEditableProfile &profile) {
    return LumoSDKRequest::call({"user", profile.user().id(), "update"}, profile.updateMap())
        .map([this](const QJsonObject &answer) {
            processMeData(answer["user"].toObject());
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            return Lumo::me();
        });
}

Future<QJsonObject> AccountService::updatePassword(const QString &password) const {
    return LumoSDKRequest::call("/user/account/password/update",
                                {{"newPasswordHash", LumoPasswordUtil::hash(password)}});
}

Future<> AccountService::pairEmail(const QString &email) {
    return LumoSDKRequest::call("/user/account/pairing/add", {{"email", email}}).map([this](const QJsonObject &answer) {
        takeReminders(answer);
    });
}

Future<LumoMe *> AccountService::pairFacebook() {
    LumoMe *me = Lumo::me();
    const auto pair = [this, me](const QString &token, const QString &facebookId) {
        if (!me || me != Lumo::me()) // the network has taken its time, and this is another player
            return Future<LumoMe *>::failed(LumoSdkErrors::REQUEST_PURGED);
        return LumoSDKRequest::call("/user/account/pairing/add", {{"fbToken", token}})
            .map([=, this](const QJsonObject &answer) {
                if (!facebookId.isEmpty()) // else the next payload brings it
                    me->profile()->setFacebookID(facebookId);
                Store::instance().updateModel(*me->profile());
                takeReminders(answer);
                return me;
            });
    };
    return FacebookSession::token(Lumo::bridges().facebook->pairWithFacebook()).chain([pair](const QString &token) {
        return Lumo::bridges().facebook->getMyUserInfo().chainResult(
            [=](const Either<QJsonObject> &info) { return pair(token, loose::text(info.getRight()["id"])); });
    });
}

void AccountService::takeReminders(const QJsonObject &answer) const {
    Store::instance().flagGarbage<LumoReminder>();
    processMultipleModelsWithData(answer["pendingReminders"], "content",
                                  [this](const QJsonObject &payload) { return processReminderData(payload); });
    Store::instance().takeOut<LumoReminder>();
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

LumoReminder *AccountService::processReminderData(const QJsonObject &payload) const {
    const QString content = loose::text(payload["content"]);
    if (content.isEmpty())
        return nullptr;
    auto &reminder = Store::instance().findOrCreate<LumoReminder>(content);
    reminder.take(payload);
    Store::instance().updateModel(reminder);
    return &reminder;
}

LumoMe *AccountService::processMeData(const QJsonObject &payload) {
    const QString id = idOf(payload, u"userId");
    if (id.isEmpty())
        return nullptr;
    auto &me = Store::instance().findOrCreate<LumoMe>(id);
    me.setAccount(&processAccountData(id, payload));
    me.setProfile(UserService::instance().processProfileData(id, payload));
    if (payload.contains("vip"))
        me.setVip(&processVipData(id, payload["vip"].toObject()));
    if (payload.contains("data"))
        me.changeData(payload["data"]);
    me.take(payload);
    if (me.state() != LumoModel::STATE_IDLE)
        saveMeData(me);
    shareCredentials(me);
    Store::instance().updateModel(me);
    return &me;
}

LumoAccount &AccountService::processAccountData(const QString &id, const QJsonObject &payload) const {
    auto &account = Store::instance().findOrCreate<LumoAccount>(id);
    const QString token = account.authToken();
    account.take(payload);
    account.take(payload["privacySettings"].toObject());
    if (account.authToken() != token)
        AppService::instance().processAppData({{"appId", Lumo::settings().appId}, {"authToken", account.authToken()}});
    for (LumoReminder *reminder : getCachedReminders())
        if (reminder->type() == LumoReminder::TYPE_EMAIL && account.emails().contains(reminder->content()))
            reminder->remove(); // verified by now
    Store::instance().updateModel(account);
    return account;
}

LumoVip &AccountService::processVipData(const QString &id, const QJsonObject &payload) const {
    auto &vip = Store::instance().findOrCreate<LumoVip>(id);
    vip.take(payload);
    if (payload.contains("subscription"))
        vip.setSubscription(ShopService::instance().processSubscription(payload["subscription"].toObject()));
    Store::instance().updateModel(vip);
    return vip;
}

void AccountService::saveMeData(const LumoMe &me) const {
    const LumoProfile &profile = *me.profile();
    const LumoAccount &account = *me.account();
    StorageManager::instance().storeObject(FILE_OF_USER,
                                           QJsonObject{
                                               {"userId", me.id()},
                                               {"username", profile.userName()},
                                               {"facebookId", profile.facebookID()},
                                               {"pictureUrl", profile.pictureURL()},
                                               {"firstName", profile.firstName()},
                                               {"lastName", profile.lastName()},
                                               {"phoneNumbers", QJsonArray::fromStringList(account.phoneNumbers())},
                                               {"emails", QJsonArray::fromStringList(account.emails())},
                                               {"authToken", account.authToken()},
                                           });
}

LumoMe *AccountService::loadMeData() {
    return processMeData(StorageManager::instance().loadObject(FILE_OF_USER).toJsonObject());
}

void AccountService::purgeMeData() const {
    if (!StorageManager::instance().remove(FILE_OF_USER))
        LUMO_LOG.error("the signed-in user's file could not be removed");
}

void AccountService::shareCredentials(const LumoMe &me) const {
    Lumo::bridges().singleSignOn.setLoginCredentials(jsonText(QJsonObject{
        {"userId", me.id()},
        {"authToken", me.account()->authToken()},
        {"authAppId", Lumo::settings().appId},
        {"lastConnectionTime", World::current().clock.wallTime()},
    }));
}
