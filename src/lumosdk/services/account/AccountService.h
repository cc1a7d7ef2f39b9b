#pragma once
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/account/LumoReminder.h"
#include "lumosdk/utils/Future.h"

#include <vector>

class LumoEditableProfile;

// The signed-in user: the account, what is kept of it on the device, and changes to it.
class AccountService {
public:
    static AccountService &instance();

    // One of `LumoSdkFeedback`. Some names are reserved, for everybody but the player who already has one.
    QString validateUsername(const QString &name, bool forMe = true) const;
    // The answer may hold the address as the platform writes it.
    Future<QJsonObject> validateEmail(const QString &email, bool checkAvail = false) const;

    std::vector<LumoReminder *> getCachedReminders() const;

    Future<LumoMe *> updateMeProfile(const LumoEditableProfile &profile);
    Future<QJsonObject> updatePassword(const QString &password) const;
    Future<> pairEmail(const QString &email);
    Future<LumoMe *> pairFacebook();

    // Takes a payload in, keeps a copy on the device and shares the log-in data with the maker's other apps.
    LumoMe *processMeData(const QJsonObject &payload);
    LumoReminder *processReminderData(const QJsonObject &payload) const;
    // The user of the last run.
    LumoMe *loadMeData();
    void purgeMeData() const;

private:
    LumoAccount &processAccountData(const QString &id, const QJsonObject &payload) const;
    LumoVip &processVipData(const QString &id, const QJsonObject &payload) const;
    void saveMeData(const LumoMe &me) const;
    void shareCredentials(const LumoMe &me) const;
    // The answer holds all that there are.
    void takeReminders(const QJsonObject &answer) const;
};
