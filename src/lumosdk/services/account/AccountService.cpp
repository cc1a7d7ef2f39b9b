/*
 * Sends changes of the signed-in user's account to the platform and takes the results into the
 * records. What can be refused on the device, such as a malformed name or a missing user, mostly
 * fails before a request goes out. Results that change the user or the reminders go through
 * takeMe, processMeData or takeReminders before the returned future completes. pair and unpair
 * carry the calls for addresses, phone numbers and Facebook. updateMe keeps data that a lost
 * connection held back in _unsentData, and a later call sends it first.
 */
#include "lumosdk/services/account/AccountService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoTools.h"
#include "lumosdk/datastore/CustomModels.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/server/LumoServerRequest.h"
#include "lumosdk/server/LumoUtils.h"
#include "lumosdk/services/account/LumoEditableProfile.h"
#include "lumosdk/services/account/LumoSdkFeedback.h"
#include "lumosdk/services/login/FacebookSession.h"
#include "lumosdk/services/login/LumoPasswordUtil.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/UserService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/World.h"

#include <QRegularExpression>

AccountService &AccountService::instance() {
    return World::current().get<AccountService>();
}

QString AccountService::validateUsername(const QString &name, bool forMe) const {
    static const QString RESERVED = "lumo_";
    static const QRegularExpression VALID(QRegularExpression::anchoredPattern("[a-z][a-z0-9_.]{1,24}"));
    static const QRegularExpression FIRST_CHARACTER("^[a-z]");
    if (name.isEmpty())
        return LumoSdkFeedback::NO_FEEDBACK;
    // Comes before the pattern, which such a name could pass. With the id 12, "lumo_12" goes on to
    // the pattern and "lumo_13" is refused. When nobody is signed in, forMe refuses every name
    // with the prefix.
    if (const LumoMe *me = Lumo::me(); forMe && name.startsWith(RESERVED) && !(me && name == RESERVED + me->id()))
        return LumoSdkFeedback::USERNAME_LUMO__RESERVED_ERROR;
    if (VALID.match(name).hasMatch())
        return LumoSdkFeedback::SUCCESS;
    // From here on the name is known to be bad, and the checks only pick the reason: "1abc" and
    // "Bob" fail at the first character, "a" is too short, and "a-b" ends in the default format
    // error.
    if (!FIRST_CHARACTER.match(name).hasMatch())
        return LumoSdkFeedback::USERNAME_FIRST_CHARACTER_ERROR;
    if (name.size() < 2)
        return LumoSdkFeedback::USERNAME_TOO_SHORT_ERROR;
    return name.size() > 24 ? LumoSdkFeedback::USERNAME_TOO_LONG_ERROR : LumoSdkFeedback::USERNAME_DEFAULT_FORMAT_ERROR;
}

Future<> AccountService::validateUsernameAndCheckAvailability(const QString &name) const {
    if (const QString feedback = validateUsername(name); feedback != LumoSdkFeedback::SUCCESS)
        return Future<>::failed(feedback);
    // The user's own name needs no request. The rules above come first, though, so an old name
    // that breaks them fails even for its owner.
    if (const LumoMe *me = Lumo::me(); me && me->profile()->userName() == name)
        return Future<>::completed();
    return LumoSDKRequest::call("/user/username/check", {{"username", name}}).map([] {});
}

Future<QJsonObject> AccountService::validateEmail(const QString &email, bool checkAvail) const {
    if (email.isEmpty())
        return Future<QJsonObject>::failed(LumoSdkFeedback::NO_FEEDBACK);
    if (!LumoUtils::isValidEmailAddress(email))
        return Future<QJsonObject>::failed(LumoSdkErrors::INVALID_EMAIL);
    // Without checkAvail the format alone decides and nothing is sent.
    return checkAvail ? LumoSDKRequest::call("/user/email/check", {{"email", email}})
                      : Future<QJsonObject>::completed();
}

Future<> AccountService::validatePhone(const QString &number) const {
    return LumoUtils::isValidPhoneNumber(number) ? Future<>::completed() : Future<>::failed();
}

Future<EmailVerificationToken> AccountService::getEmailValidationStatus(const EmailVerificationToken &link) const {
    return LumoSDKRequest::call("/user/email/open", {{"token", link.token}}).map([link](const QJsonObject &answer) {
        const auto status = !loose::flag(answer["isVerified"]) ? EmailVerificationToken::STATUS_ALREADY_CONFIRMED
                            : loose::flag(answer["canUpdatePassword"]) ? EmailVerificationToken::STATUS_NO_PASSWORD
                                                                       : EmailVerificationToken::STATUS_CONFIRMED;
        return EmailVerificationToken{link.token, status, link.email};
    });
}

Future<LumoMe *> AccountService::getMe(bool getCustomData) {
    const LumoMe *me = Lumo::me();
    if (!me) {
        LUMO_LOG.error("cannot get me without being logged in");
        return Future<LumoMe *>::failed();
    }
    return UserService::withCustomData(LumoSDKRequest::call({"user", me->id(), "get"}),
                                       getCustomData ? QStringList(me->id()) : QStringList(),
                                       [this](const QJsonObject &answer, const QJsonObject &customData) {
                                           // processMeData and not takeMe, which would release the
                                           // signals before the custom data is in. An answer
                                           // without an id gives no user, and its custom data is
                                           // then left out.
                                           LumoMe *user = processMeData(answer);
                                           if (user)
                                               CustomModels::take(*user, customData);
                                           LumoSignalQueue::instance().releaseSignalDispatchQueue();
                                           return user;
                                       });
}

Future<LumoMe *> AccountService::updateMe(const QJsonObject &customData) {
    LumoMe *me = Lumo::me();
    if (!me)
        return Future<LumoMe *>::failed();
    // Older data goes first, so that it can't overwrite newer data. Once it is through,
    // _unsentData is emptied before updateMe runs again, so the second round skips this branch. If
    // the sending fails, the data stays for the next call.
    if (!_unsentData.isEmpty())
        return CustomModels::setCustomModel(*me, _unsentData, CustomModels::USER).chain([=, this] {
            _unsentData = {};
            return updateMe(customData);
        });
    QJsonObject data = customData;
    // The user's own "meta", if it is set, goes along and replaces one in customData.
    if (const QJsonValue meta = me->getData("meta"); loose::flag(meta))
        data["meta"] = meta;
    return saveAndTrack(*me, data)
        .onError([=, this](const QString &code) {
            // The user may have logged out or changed while the request ran, and the data must not
            // wait for somebody else. Only data that failed for want of a connection is kept;
            // after another error it is dropped.
            if (me == Lumo::me() && (code == LumoSdkErrors::NOT_CONNECTED || code == LumoSdkErrors::IO_ERROR))
                _unsentData = data;
        })
        .map([me] { return me; });
}

Future<> AccountService::saveAndTrack(LumoMe &me, const QJsonObject &data) const {
    static constexpr auto SAVE = "/models/set", TRACK = "/tracking/event/batch";
    const TriggerFuture<> saved;
    // The tracking service gets the future before there is a request; bind below ties it to the
    // batch. Without events the plain save is returned instead.
    const QJsonObject events = TrackingService::instance().batchParams(saved);
    if (events.isEmpty())
        return CustomModels::setCustomModel(me, data, CustomModels::USER);
    const QJsonObject batch{{TRACK, events}, {SAVE, CustomModels::updateOf(me, data, CustomModels::USER)}};
    // The answer is read by the same path as the batch, so answer[SAVE] is the part about the
    // model. The lambda holds a reference to me, which has to stay alive until the answer comes.
    saved.bind(
        LumoServerRequest::call("/batching/saveAndTrack/batch", {{"batch", batch}})
            .map([&me](const QJsonValue &answer) { CustomModels::takeUpdate(me, answer[SAVE], CustomModels::USER); }));
    return saved;
}

Future<LumoMe *> AccountService::updateMeProfile(const LumoEditableProfile &profile) {
    // Sends the changed members only. The records take the user from the platform's answer, not
    // from the edited copy.
    return LumoSDKRequest::call({"user", profile.me().id(), "update"}, profile.updateMap())
        .map([this](const QJsonObject &answer) { return takeMe(answer["user"].toObject()); });
}

Future<LumoMe *> AccountService::updateAccount(QJsonObject settings) {
    return LumoSDKRequest::call("/user/account/update", settings).map([=, this]() mutable {
        // What was sent is taken in, not the answer. processMeData ignores a payload without an
        // id, so {"hasPushEnabled": true} gets its userId here; the lambda is mutable because it
        // changes its own copy.
        settings["userId"] = Lumo::me()->id();
        return takeMe(settings);
    });
}

Future<LumoMe *> AccountService::updatePrivacySettings(bool showLocation, bool showBirthdate, bool showGender,
                                                       bool showLastName, bool appearInSearch) {
    // Nested, because processAccountData reads privacySettings as an object of its own when
    // updateAccount takes the settings in.
    return updateAccount({{"privacySettings", QJsonObject{{"showLocation", showLocation},
                                                          {"showBirthdate", showBirthdate},
                                                          {"showGender", showGender},
                                                          {"showLastName", showLastName},
                                                          {"appearInSearch", appearInSearch}}}});
}

Future<LumoMe *> AccountService::updatePushNotificationSettings(bool hasPushEnabled) {
    return updateAccount({{"hasPushEnabled", hasPushEnabled}});
}

Future<QJsonObject> AccountService::updatePassword(const QString &password) const {
    return LumoSDKRequest::call("/user/account/password/update",
                                {{"newPasswordHash", LumoPasswordUtil::hash(password)}});
}

Future<> AccountService::checkPassword(const QString &password) const {
    const LumoMe *me = Lumo::me();
    // The request names the user by address, the first of the list, so without one there is
    // nothing to ask with.
    if (!me || me->account()->emails().isEmpty())
        return Future<>::failed(LumoSdkErrors::REQUIRE_VERIFIED_EMAIL);
    return LumoSDKRequest::call("/user/account/authenticate", {{"email", me->account()->emails().first()},
                                                               {"passwordHash", LumoPasswordUtil::hash(password)},
                                                               {"appId", Lumo::settings().appId},
                                                               {"deviceId", LumoTools::instance().getDeviceID()}})
        .chainResult([](const Either<QJsonObject> &result) {
            return result.isRight() ? Future<>::completed() : Future<>::failed(LumoSdkErrors::INVALID_PASSWORD);
        });
}

Future<> AccountService::pair(const QJsonObject &payload) {
    // The answer is read for reminders only: what was paired isn't added to the account here.
    return LumoSDKRequest::call("/user/account/pairing/add", payload).map([this](const QJsonObject &answer) {
        takeReminders(answer);
    });
}

Future<> AccountService::unpair(const QJsonObject &payload) {
    return LumoSDKRequest::call("/user/account/pairing/delete", payload).map([this](const QJsonObject &answer) {
        // Not takeMe: takeReminders releases the queue, so listeners hear of the changes when both
        // the user and the reminders are up to date.
        processMeData(answer["user"].toObject());
        takeReminders(answer);
    });
}

Future<> AccountService::pairEmail(const QString &email, const QString &replace) {
    // The old address goes only after the new one has been accepted, so a failed pairing leaves it
    // in place.
    return pair({{"email", email}}).onSuccess([=, this] {
        if (!replace.isEmpty())
            unpairEmail(replace);
    });
}

Future<> AccountService::unpairEmail(const QString &email) {
    return unpair({{"email", email}});
}

Future<> AccountService::selectMainEmail(const QString &email) {
    return LumoSDKRequest::call("/user/account/update", {{"primaryEmail", email}})
        .map([=, this](const QJsonObject &answer) {
            if (!loose::flag(answer["success"]))
                return;
            // primaryEmail is no field of LumoAccount, so the list is reordered by hand. takeMe
            // with the bare userId then runs the usual steps, such as sharing the credentials and
            // releasing signals. processAccountData copies the list after this change, so it sees
            // no difference and doesn't queue validatedEmail.
            Lumo::me()->account()->setMainEmail(email);
            takeMe({{"userId", Lumo::me()->id()}});
        });
}

Future<> AccountService::pairPhone(const QString &number, bool reclaim) {
    return pair({{"phoneNumber", number}, {"reclaim", reclaim}});
}

Future<> AccountService::confirmPairingPhone(const QString &number, const QString &code) {
    return LumoSDKRequest::call("/user/account/pairing/confirm", {{"phoneNumber", number}, {"code", code}})
        .map([this](const QJsonObject &answer) {
            // Qt gives an undefined value for a member of something that isn't an object, so
            // content can be read before the check below.
            const QJsonValue verified = answer["verified"], content = verified["content"];
            if (!verified.isObject())
                return;
            // processAccountData clears reminders of e-mail addresses only, so this one is removed
            // here. The content from the answer is compared, not the number that was passed in. An
            // answer without a type makes the search cover all reminders.
            for (LumoReminder *reminder : getCachedRemindersOfType(loose::text(verified["type"])))
                if (reminder->content() == loose::text(content))
                    reminder->remove();
            takeMe({{"userId", Lumo::me()->id()}, {"phoneNumbers", QJsonArray{content}}});
        });
}

Future<> AccountService::unpairPhone(const QString &number) {
    return unpair({{"phoneNumber", number}});
}

Future<LumoMe *> AccountService::pairFacebook() {
    const LumoMe *me = Lumo::me();
    if (!me)
        return Future<LumoMe *>::failed(LumoSdkErrors::REQUEST_PURGED);
    // The id and token are captured now and compared once Facebook has answered. Another user, or
    // the same one with a new token, ends the pairing.
    const auto pairWith = [this, id = me->id(), session = Lumo::authToken()](const QString &token,
                                                                             const QString &facebookId) {
        if (!Lumo::me() || Lumo::me()->id() != id || Lumo::authToken() != session) // the network has taken its time
            return Future<LumoMe *>::failed(LumoSdkErrors::REQUEST_PURGED);
        // pair takes in nothing but reminders, so the Facebook id is added to the user in a step
        // of its own.
        return pair({{"fbToken", token}}).map([=, this] {
            if (!facebookId.isEmpty()) // else the next payload brings it
                takeMe({{"userId", id}, {"facebookId", facebookId}});
            return Lumo::me();
        });
    };
    const auto opened = FacebookSession::token(Lumo::bridges().facebook->pairWithFacebook());
    return opened.chain([pairWith, linked = me->profile()->facebookID()](const QString &token) {
        if (!linked.isEmpty()) // or this device could link somebody else's in its place
            return FacebookSession::of(linked, token).chain([=] { return pairWith(token, linked); });
        // Nothing is linked yet, so the id has to come from Facebook. An empty one doesn't stop
        // the pairing.
        return Lumo::bridges().facebook->getMyUserInfo().chainResult(
            [=](const Either<QJsonObject> &info) { return pairWith(token, loose::text(info.getRight()["id"])); });
    });
}

Future<> AccountService::unpairFacebook() {
    const LumoMe *me = Lumo::me();
    if (!me)
        return Future<>::failed(LumoSdkErrors::NOT_CONNECTED);
    const QString id = me->profile()->facebookID();
    if (id.isEmpty())
        return Future<>::failed(LumoSdkErrors::NOT_CONNECTED_TO_FACEBOOK);
    Lumo::bridges().facebook->logout();
    // The empty text clears the id in the records; a payload without the key would leave it as it
    // is.
    return unpair({{"facebookId", id}}).onSuccess([=, this] { takeMe({{"userId", me->id()}, {"facebookId", ""}}); });
}
