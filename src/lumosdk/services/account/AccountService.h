#pragma once
#include "lumosdk/services/account/AccountRecords.h"
#include "lumosdk/services/login/EmailVerificationToken.h"
#include "lumosdk/utils/Future.h"

class LumoEditableProfile;

// The account of the signed-in user: what the platform says of it, and changes to it.
class AccountService final : public AccountRecords {
public:
    static AccountService &instance();

    // One of `LumoSdkFeedback`. Some names are reserved, for everybody but the player who already has one.
    QString validateUsername(const QString &name, bool forMe = true) const;
    // Also asks the platform whether it is free. Fails with what is wrong.
    Future<> validateUsernameAndCheckAvailability(const QString &name) const;
    // The answer may hold the address as the platform writes it.
    Future<QJsonObject> validateEmail(const QString &email, bool checkAvail = false) const;
    Future<> validatePhone(const QString &number) const;
    // What a link to verify an address has done.
    Future<EmailVerificationToken> getEmailValidationStatus(const EmailVerificationToken &link) const;

    // Custom data is what the app keeps for its users on its own server.
    Future<LumoMe *> getMe(bool getCustomData = false);
    // Also tells how the app is used, in the same request. Without a connection, the next call sends the data first.
    Future<LumoMe *> updateMe(const QJsonObject &customData);
    Future<LumoMe *> updateMeProfile(const LumoEditableProfile &profile);
    Future<LumoMe *> updatePrivacySettings(bool showLocation, bool showBirthdate, bool showGender, bool showLastName,
                                           bool appearInSearch);
    Future<LumoMe *> updatePushNotificationSettings(bool hasPushEnabled);

    Future<QJsonObject> updatePassword(const QString &password) const;
    // Fails with INVALID_PASSWORD, also when the platform can't be asked.
    Future<> checkPassword(const QString &password) const;

    // Ways to know the user by. A new address counts once it is verified; it may take the place of another one.
    Future<> pairEmail(const QString &email, const QString &replace = {});
    Future<> unpairEmail(const QString &email);
    Future<> selectMainEmail(const QString &email);
    // Sends a code to it, with which it is confirmed. A number of another account has to be reclaimed.
    Future<> pairPhone(const QString &number, bool reclaim = false);
    Future<> confirmPairingPhone(const QString &number, const QString &code);
    Future<> unpairPhone(const QString &number);
    Future<LumoMe *> pairFacebook();
    Future<> unpairFacebook();

private:
    Future<> saveAndTrack(LumoMe &me, const QJsonObject &data) const;
    Future<> pair(const QJsonObject &payload);
    Future<> unpair(const QJsonObject &payload);
    Future<LumoMe *> updateAccount(QJsonObject settings);
};
