#pragma once
#include "lumosdk/services/account/LumoAccount.h"
#include "lumosdk/services/user/LumoUser.h"

class LumoVip;

// The signed-in user.
class LumoMe final : public LumoUser {
public:
    static const RecordClass CLASS;

    using LumoUser::LumoUser;
    const RecordClass &recordClass() const override { return CLASS; }

    LumoAccount *account() const { return _account; }
    // None before the platform has told of it.
    LumoVip *vip() const { return _vip; }
    const QJsonObject &purchasedItems() const { return _purchasedItems; }
    // Has an account without an address or a social network.
    bool isAnonymous() const { return _isAnonymous; }

    void setAccount(LumoAccount *account) { changeProperty(_account, account); }
    void setVip(LumoVip *vip);

private:
    LumoAccount *_account = nullptr;
    LumoVip *_vip = nullptr;
    QJsonObject _purchasedItems;
    bool _isAnonymous = false;
};
