#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/server/ServerCallManager.h"

// Changes the markers that the game server keeps for the player. Its answers bring all of them.
class UserFlagsController final : public AbstractController {
public:
    static constexpr auto NEW_TRIAL_ACCOUNT_FLAG = "NEW_TRIAL_ACCOUNT_FLAG"; // a guest who has not signed up yet

    using AbstractController::AbstractController;

    void getFlags();
    void addFlag(const QString &flag) { setFlags({flag}); }
    void setFlags(const QStringList &flags);
    void deleteFlags(const QStringList &flags);

private:
    ServerCallManager::Done takeFlags();
};
