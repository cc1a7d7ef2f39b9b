#pragma once
#include "platform/clips/Clip.h"

// The result of a quiz, and what the player earns with it. Once the card has left, the outcome decides what follows.
class GameOutro final : public Clip {
public:
    bool userHasWon = false;
    bool friendIsFB = false; // who then pays twice as much, as a bonus

private:
    void set(const QByteArray &part) override;
    void jump() override;
};
