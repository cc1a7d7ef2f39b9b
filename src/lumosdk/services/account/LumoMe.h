#pragma once
#include "lumosdk/services/account/LumoAccount.h"
#include "lumosdk/services/user/LumoUser.h"

// The signed-in user.
class LumoMe final : public LumoUser {
public:
    static const RecordClass CLASS;

    using LumoUser::LumoUser;
    const RecordClass &recordClass() const override { return CLASS; }

    LumoAccount *account() const { return _account; }
    void setAccount(LumoAccount *account) { changeProperty(_account, account); }

private:
    LumoAccount *_account = nullptr;
};
