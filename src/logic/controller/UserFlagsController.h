#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/server/ServerCallManager.h"

// Changes the markers that the game server keeps for the player. Its answers bring all of them.
class UserFlagsController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void addFlag(const QString &flag);
    void deleteFlags(const QStringList &flags);

private:
    ServerCallManager::Done takeFlags();
};
