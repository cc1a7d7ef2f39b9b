#pragma once
#include "logic/controller/AbstractController.h"

class LumoPotentialAccount;

// Signs in an account that was used on this device before, in the way that it allows.
class MobileAuthController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void loginWithPotentialAccount(const LumoPotentialAccount &account);

private:
    void loginWithSSO(const LumoPotentialAccount &account);
};
