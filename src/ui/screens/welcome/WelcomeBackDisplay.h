#pragma once
#include "ui/screens/welcome/WelcomeCard.h"

class LumoPotentialAccount;

// Offers the accounts that were used on this device last.
class WelcomeBackDisplay final : public WelcomeCard {
public:
    WelcomeBackDisplay(SharedData data, const std::vector<LumoPotentialAccount *> &accounts,
                       std::function<void()> discard);

private:
    void makeRoomForOne();
    void offer(const QByteArray &button, const LumoPotentialAccount &account);
};
