/*
 * Turns payloads about the signed-in user into records in the Store. These are found by the user's
 * id, so a later payload updates the same objects. processMeData is the centre: it fills account,
 * profile and VIP first, then the user, saves the main fields to a file and hands the log-in data
 * to the single sign-on bridge. loadMeData sends the saved file down the same path. Signals queued
 * on the way wait until the queue is released, as takeMe and takeReminders do at their end.
 */
#include "lumosdk/services/account/AccountRecords.h"

#include "lumosdk/constants/LumoSdkStorageConstants.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/shop/ShopService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/data/Json.h"
#include "platform/files/StorageManager.h"
#include "platform/World.h"

static constexpr auto FILE_OF_USER = LumoSdkStorageConstants::ME_BASE_DATA_KEY;

std::vector<LumoReminder *> AccountRecords::getCachedReminders() const {
    return Store::instance().getModelsOfType<LumoReminder>();
}

std::vector<LumoReminder *> AccountRecords::getCachedRemindersOfType(const QString &type) const {
    return type.isEmpty() ? getCachedReminders()
                          : Store::instance().getModelsOfType<LumoReminder>(&LumoReminder::type, type);
}

LumoMe *AccountRecords::takeMe(const QJsonObject &payload) {
    processMeData(payload);
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
    return Lumo::me();
}

void AccountRecords::takeReminders(const QJsonObject &answer) const {
    // Flag, refill, take out: a reminder that the answer no longer names is still flagged at the
    // end and goes. With A and B cached and an answer of B and C, B and C remain. Flagging later
    // would hit the new ones too.
    Store::instance().flagGarbage<LumoReminder>();
    processMultipleModelsWithData(answer["pendingReminders"], "content",
                                  [this](const QJsonObject &payload) { return processReminderData(payload); });
    Store::instance().takeOut<LumoReminder>();
    LumoSignalQueue::instance().releaseSignalDispatchQueue();
}

LumoReminder *AccountRecords::processReminderData(const QJsonObject &payload) const {
    const QString content = loose::text(payload["content"]);
    if (content.isEmpty())
        return nullptr;
    // The content is the key, so a second payload with the same content updates the one reminder.
    auto &reminder = Store::instance().findOrCreate<LumoReminder>(content);
    reminder.take(payload);
    Store::instance().updateModel(reminder);
    return &reminder;
}

LumoMe *AccountRecords::processMeData(const QJsonObject &payload) {
    const QString id = idOf(payload, u"userId");
    if (id.isEmpty())
        return nullptr;
    auto &me = Store::instance().findOrCreate<LumoMe>(id);
    me.setAccount(&processAccountData(id, payload));
    me.setProfile(UserService::instance().processProfileData(id, payload));
    // Payloads may be partial. Without this check a missing member would read as an empty object
    // and still make a LumoVip.
    if (payload.contains("vip"))
        me.setVip(&processVipData(id, payload["vip"].toObject()));
    if (payload.contains("data"))
        me.changeData(payload["data"]);
    me.take(payload);
    // Comes after take, so that the file gets the new values, and after setAccount and setProfile,
    // whose pointers saveMeData follows.
    if (me.state() != LumoModel::STATE_IDLE)
        saveMeData(me);
    shareCredentials(me);
    Store::instance().updateModel(me);
    return &me;
}

LumoAccount &AccountRecords::processAccountData(const QString &id, const QJsonObject &payload) {
    auto &account = Store::instance().findOrCreate<LumoAccount>(id);
    // Copies from before take, which overwrites the shared record; the comparisons below need the
    // old values.
    const QString token = account.authToken();
    const QStringList emails = account.emails();
    account.take(payload);
    account.take(payload["privacySettings"].toObject());
    if (account.authToken() != token)
        AppService::instance().processAppData({{"appId", Lumo::settings().appId}, {"authToken", account.authToken()}});
    // The same addresses in another order count as a change too. Until startup is complete nothing
    // is queued, so filling the record from the saved file by then isn't announced.
    if (account.emails() != emails && Lumo::initialize().isComplete())
        LumoSignalQueue::instance().queueSignalWithValue(validatedEmail, &account);
    for (LumoReminder *reminder : getCachedRemindersOfType(LumoReminder::TYPE_EMAIL))
        if (account.emails().contains(reminder->content()))
            reminder->remove(); // verified by now
    // Sent at once and not queued, so listeners run before the user's own record has taken this
    // payload.
    if (payload.contains("notifSettings"))
        processNotifSettings.dispatch(payload["notifSettings"].toObject());
    Store::instance().updateModel(account);
    return account;
}

LumoVip &AccountRecords::processVipData(const QString &id, const QJsonObject &payload) const {
    auto &vip = Store::instance().findOrCreate<LumoVip>(id);
    vip.take(payload);
    if (payload.contains("subscription"))
        vip.setSubscription(ShopService::instance().processSubscription(payload["subscription"].toObject()));
    Store::instance().updateModel(vip);
    return vip;
}

void AccountRecords::saveMeData(const LumoMe &me) const {
    const LumoProfile &profile = *me.profile();
    const LumoAccount &account = *me.account();
    // A picture that facebookPicture builds from the id is saved as empty, since the id is saved
    // too.
    const QString picture = profile.pictureURL(), ofFacebook = Lumo::settings().facebookPicture(profile.facebookID());
    // The keys are those of a payload, which lets loadMeData pass the object to processMeData
    // unchanged.
    StorageManager::instance().storeObject(FILE_OF_USER,
                                           QJsonObject{
                                               {"userId", me.id()},
                                               {"username", profile.userName()},
                                               {"facebookId", profile.facebookID()},
                                               {"pictureUrl", picture == ofFacebook ? QString() : picture},
                                               {"firstName", profile.firstName()},
                                               {"lastName", profile.lastName()},
                                               {"phoneNumbers", QJsonArray::fromStringList(account.phoneNumbers())},
                                               {"emails", QJsonArray::fromStringList(account.emails())},
                                               {"authToken", account.authToken()},
                                           });
}

LumoMe *AccountRecords::loadMeData() {
    return processMeData(StorageManager::instance().loadObject(FILE_OF_USER).toJsonObject());
}

void AccountRecords::purgeMeData() {
    // Else the next user's updateMe would send this user's data first.
    _unsentData = {};
    if (!StorageManager::instance().remove(FILE_OF_USER))
        LUMO_LOG.error("the signed-in user's file could not be removed");
}

void AccountRecords::shareCredentials(const LumoMe &me) const {
    Lumo::bridges().singleSignOn.setLoginCredentials(jsonText(QJsonObject{
        {"userId", me.id()},
        {"authToken", me.account()->authToken()},
        {"authAppId", Lumo::settings().appId},
        {"lastConnectionTime", World::current().clock.wallTime()},
    }));
}
