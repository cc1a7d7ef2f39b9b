#pragma once
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/account/LumoReminder.h"

#include <vector>

// Takes in what answers tell of the signed-in user, keeps a copy on the device, and shares the log-in data with the
// maker's other apps.
class AccountRecords {
public:
    // What is still to be verified. Without a type: all of it.
    std::vector<LumoReminder *> getCachedReminders() const;
    std::vector<LumoReminder *> getCachedRemindersOfType(const QString &type) const;

    Signal<const QJsonObject &> processNotifSettings; // as a payload brings them
    Signal<LumoAccount *> validatedEmail;             // the addresses have changed

    // Each takes a payload in. None without an id.
    LumoMe *processMeData(const QJsonObject &payload);
    LumoReminder *processReminderData(const QJsonObject &payload) const;
    // The user of the last run.
    LumoMe *loadMeData();
    void purgeMeData();

protected:
    // Of whole answers: they tell what has changed. The second one names all reminders that there are.
    LumoMe *takeMe(const QJsonObject &payload);
    void takeReminders(const QJsonObject &answer) const;

    QJsonObject _unsentData; // of the user, which the next `updateMe` sends first

private:
    LumoAccount &processAccountData(const QString &id, const QJsonObject &payload);
    LumoVip &processVipData(const QString &id, const QJsonObject &payload) const;
    void saveMeData(const LumoMe &me) const;
    void shareCredentials(const LumoMe &me) const;
};
