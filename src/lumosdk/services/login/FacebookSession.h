#pragma once
#include "lumosdk/utils/Future.h"

struct FacebookSession {
    // The access token of a session that is being opened, or one of the platform's codes for why there is none.
    static Future<QString> token(const Future<> &opened);
    // The same token, if this account is the one that is logged in. When the network doesn't say, it could be
    // anybody's.
    static Future<QString> of(const QString &accountId, const QString &token);
};
