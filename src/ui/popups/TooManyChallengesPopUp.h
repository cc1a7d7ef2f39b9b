#pragma once
#include "ui/popups/BottomSheet.h"

// The list of games is full. Who may upgrade is offered that; others see how to make room.
class TooManyChallengesPopUp : public BottomSheet {
public:
    TooManyChallengesPopUp();

protected:
    // A panel with the texts that both have.
    explicit TooManyChallengesPopUp(const QByteArray &panel);
};

class TooManyChallengesVipPopUp final : public TooManyChallengesPopUp {
public:
    TooManyChallengesVipPopUp();
};
