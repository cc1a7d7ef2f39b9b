#include "lumosdk/services/login/FacebookSession.h"

#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/core/Lumo.h"

static const char *codeOf(const QString &problem) {
    if (problem == LumoSdkErrors::CANCELLED_BY_USER)
        return LumoSdkErrors::CANCELLED_BY_USER;
    return problem == "APPLICATION_TURNED_OFF" ? LumoSdkErrors::CANCELLED_BY_SYSTEM : LumoSdkErrors::FACEBOOK_ERROR;
}

Future<QString> FacebookSession::token(const Future<> &opened) {
    return opened.chainResult([](const Either<Nothing> &result) {
        return result.isRight() ? Future<QString>::completed(Lumo::bridges().facebook->getAccessToken())
                                : Future<QString>::failed(codeOf(result.getLeft()));
    });
}
