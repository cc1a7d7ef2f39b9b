/*
 * Turns an attempt to open a Facebook session into an access token or an error code of the SDK.
 * `token` waits for the session and then asks the bridge for its token; `of` passes a token on
 * only if the current Facebook user has the expected id.
 */
#include "lumosdk/services/login/FacebookSession.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"
#include "platform/data/Loose.h"

static const char *codeOf(const QString &problem) {
    if (problem == LumoSdkErrors::CANCELLED_BY_USER)
        return LumoSdkErrors::CANCELLED_BY_USER;
    // Any problem that isn't one of the two known kinds of cancelling becomes the general Facebook
    // error.
    return problem == "APPLICATION_TURNED_OFF" ? LumoSdkErrors::CANCELLED_BY_SYSTEM : LumoSdkErrors::FACEBOOK_ERROR;
}

Future<QString> FacebookSession::token(const Future<> &opened) {
    return opened.chainResult([](const Either<Nothing> &result) {
        return result.isRight() ? Future<QString>::completed(Lumo::bridges().facebook->getAccessToken())
                                : Future<QString>::failed(codeOf(result.getLeft()));
    });
}

Future<QString> FacebookSession::of(const QString &accountId, const QString &token) {
    return Lumo::bridges().facebook->getMyUserInfo().chainResult([=](const Either<QJsonObject> &info) {
        const QString id = loose::text(info.getRight()["id"]);
        if (id.isEmpty()) // it could be anybody's
            return Future<QString>::failed(LumoSdkErrors::FACEBOOK_ERROR);
        return id == accountId ? Future<QString>::completed(token)
                               : Future<QString>::failed(LumoSdkErrors::NOT_EXPECTED_ACCOUNT);
    });
}
