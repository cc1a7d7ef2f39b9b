#include "lumosdk/services/login/LoginService.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/LumoTools.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/server/LumoServerRequest.h"
#include "lumosdk/server/LumoUtils.h"
#include "lumosdk/server/ServerRequest.h"
#include "lumosdk/services/account/AccountService.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/login/FacebookSession.h"
#include "lumosdk/services/login/LumoPasswordUtil.h"
#include "lumosdk/services/tracking/LumoStandardEvents.h"
#include "lumosdk/services/tracking/TrackingService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/data/Json.h"
#include "platform/device/DeviceFacts.h"
#include "platform/World.h"

namespace {

constexpr auto CREATE = "/user/account/create", AUTHENTICATE = "/user/account/authenticate";

QJsonObject forCreation(QJsonObject payload = {}) {
    payload["appId"] = Lumo::settings().appId;
    payload["deviceId"] = LumoTools::instance().getDeviceID();
    payload["locale"] = DeviceFacts::instance().localeName();
    return payload;
}

QJsonObject forLogIn(QJsonObject payload = {}) {
    payload["appId"] = Lumo::settings().appId;
    LumoTools::instance().applyDeviceIDs(payload);
    return payload;
}

// Those of the signed-in user, after the last one, which tells what that user has done.
void endRequests() {
    TrackingService::instance().endSession();
    ServerRequest::purgeCalls();
    LumoSDKRequest::purgeCalls();
}

void forgetUser() {
    Lumo::bridges().singleSignOn.removeLoginCredentials();
    Lumo::reset();
}

} // namespace

LoginService &LoginService::instance() {
    return World::current().get<LoginService>();
}

Future<> LoginService::isUserLoggedIn() const {
    return Lumo::configured().chain([] { return Lumo::me() ? Future<>::completed() : Future<>::failed(); });
}

Future<LumoMe *> LoginService::createUserWithEmail(const QString &email) {
    if (!LumoUtils::isValidEmailAddress(email))
        return Future<LumoMe *>::failed(LumoSdkErrors::INVALID_EMAIL);
    return logIn("email", CREATE, forCreation({{"email", email}}));
}

Future<LumoMe *> LoginService::createUserWithFacebook() {
    const QString token = Lumo::bridges().facebook->getAccessToken();
    if (token.isEmpty())
        return Future<LumoMe *>::failed(LumoSdkErrors::INVALID_FB_TOKEN);
    return logIn("facebook", CREATE, forCreation({{"fbToken", token}}));
}

Future<LumoMe *> LoginService::createUserAsAnonymous() {
    begin("anonymous");
    return finish("anonymous", LumoSDKRequest::call(CREATE, forCreation()).map([](QJsonObject answer) {
        answer["isAnonymous"] = true;
        return answer;
    }));
}

Future<LumoMe *> LoginService::logInWithEmail(const QString &email, const QString &password) {
    if (!LumoUtils::isValidEmailAddress(email))
        return Future<LumoMe *>::failed(LumoSdkErrors::INVALID_EMAIL);
    if (password.isEmpty()) // whose hash would look like any other
        return Future<LumoMe *>::failed(LumoSdkErrors::INVALID_PASSWORD);
    return logIn("email", AUTHENTICATE,
                 forLogIn({{"email", email}, {"passwordHash", LumoPasswordUtil::hash(password)}}));
}

Future<LumoMe *> LoginService::logInWithEmailToken(const QString &token) {
    return logIn("email", AUTHENTICATE, forLogIn({{"emailToken", token}}));
}

Future<LumoMe *> LoginService::loginWithFacebook(const QString &emailToPair, const QString &expectedAccountId) {
    begin("facebook");
    auto token = FacebookSession::token(Lumo::bridges().facebook->loginWithFacebook());
    if (!expectedAccountId.isEmpty())
        token = token.chain([=](const QString &fbToken) { return FacebookSession::of(expectedAccountId, fbToken); });
    return finish("facebook", _attempt.guard(token).chain([emailToPair](const QString &fbToken) {
        QJsonObject payload = forLogIn({{"fbToken", fbToken}});
        if (!emailToPair.isEmpty())
            payload["emailToPair"] = emailToPair;
        return LumoSDKRequest::call(AUTHENTICATE, payload);
    }));
}

Future<LumoMe *> LoginService::loginWithSSO(const LumoPotentialAccount &account) {
    if (account.canLoginWithSSO())
        return logIn("sso", AUTHENTICATE, forLogIn({{"authToken", account.authToken()}}));
    LUMO_LOG.warn("LumoPotentialAccount( " + account.id() + " ) has no login information!");
    return Future<LumoMe *>::failed(LumoSdkErrors::INVALID_INPUT);
}

void LoginService::begin(const QString &method) {
    _attempt.renew();
    if (method != "facebook" && Lumo::bridges().facebook)
        Lumo::bridges().facebook->logout(); // perhaps of somebody who has not gone on with it
    loggingIn.dispatch();
    LumoStandardEvents::loginAttempt(method);
}

Future<LumoMe *> LoginService::logIn(const QString &method, const QString &path, const QJsonObject &payload) {
    begin(method);
    return finish(method, LumoSDKRequest::call(path, payload));
}

Future<LumoMe *> LoginService::finish(const QString &method, const Future<QJsonObject> &answer) {
    return _attempt.guard(answer)
        .chain([this](const QJsonObject &payload) {
            const LumoMe *former = Lumo::me();
            if (const QString id = idOf(payload, u"userId"); former && !id.isEmpty() && id != former->id()) {
                replaced.dispatch();
                endRequests(); // else their answers would become part of the new user's world
                forgetUser();
            }
            LumoMe *me = AccountService::instance().processMeData(payload);
            return me ? Future<LumoMe *>::completed(me) : Future<LumoMe *>::failed(LumoSdkErrors::SERVER_ERROR);
        })
        .onSuccess([this, method](LumoMe *me) {
            Lumo::setMeID(me->id());
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            loggedIn.dispatch(me);
            LumoStandardEvents::loginSuccess(method, me->id());
        })
        .onError([method](const QString &code) { LumoStandardEvents::loginError(method, code); });
}

Future<> LoginService::sendResetPasswordForEmail(const QString &email) const {
    return Lumo::app() ? LumoServerRequest::call("/user/account/password/reset", {{"email", email}}).map([] {})
                       : Future<>::failed();
}

Future<QString> LoginService::logOut() {
    _attempt.renew();
    const LumoMe *me = Lumo::me();
    if (!me) {
        loggedOut.dispatch();
        return Future<QString>::completed();
    }
    loggingOut.dispatch();
    endRequests();
    QJsonObject payload;
    LumoTools::instance().applyDeviceIDs(payload);
    const auto answer = LumoSDKRequest::call("/user/account/logout", payload); // still with this user's token
    forgetUser();
    return answer.onResult([this] { loggedOut.dispatch(); }).map([id = me->id()] { return id; });
}

Future<QJsonObject> LoginService::sharedCredentials() const {
    const SingleSignOnManager &singleSignOn = Lumo::bridges().singleSignOn;
    if (!singleSignOn.isSupported())
        return Future<QJsonObject>::completed();
    return singleSignOn.getLoginCredentials().chainResult([](const Either<QString> &credentials) {
        const auto parsed = parseJson(credentials.getRight());
        if (!parsed && !credentials.getRight().isEmpty())
            LUMO_LOG.error("could not convert credentials");
        return Future<QJsonObject>::completed(parsed.value_or(QJsonValue()).toObject());
    });
}

Future<LoginService::Accounts> LoginService::getPotentialAccounts() {
    return sharedCredentials().chain([this](const QJsonObject &credentials) {
        processPotentialAccountData(credentials);
        QJsonObject payload{{"appId", Lumo::settings().appId}, {"authToken", credentials["authToken"]}};
        LumoTools::instance().applyDevice(payload);
        return LumoSDKRequest::call("/client/device/init", payload).map([this](const QJsonObject &answer) {
            processMultipleModelsWithData(answer["apps"], "appId", [](const QJsonObject &app) {
                return AppService::instance().processAppData(app);
            });
            processMultipleModelsWithData(answer["accounts"], "userId", [this](const QJsonObject &account) {
                return processPotentialAccountData(account);
            });
            LumoSignalQueue::instance().releaseSignalDispatchQueue();
            return getCachedPotentialAccounts();
        });
    });
}

LoginService::Accounts LoginService::getCachedPotentialAccounts() const {
    auto accounts = Store::instance().getModelsOfType<LumoPotentialAccount>();
    std::ranges::stable_sort(accounts, std::greater(), &LumoPotentialAccount::lastConnectionTime);
    return accounts;
}

LumoPotentialAccount *LoginService::processPotentialAccountData(const QJsonObject &payload) const {
    const QString id = loose::text(payload["userId"]);
    if (id.isEmpty())
        return nullptr;
    auto &account = Store::instance().findOrCreate<LumoPotentialAccount>(id);
    account.take(payload);
    for (const QJsonValue &appId : payload["appIds"].toArray())
        account.addApp(&Store::instance().findOrCreate<LumoApp>(loose::text(appId)));
    if (payload.contains("authToken"))
        account.setAuthToken(loose::text(payload["authToken"]));
    Store::instance().updateModel(account, Store::Write::No); // its token stays out of the database
    return &account;
}
