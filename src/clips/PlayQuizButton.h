#pragma once
#include "platform/clips/Clip.h"

// Leads on in a challenge. Each of its looks, such as "PlayNormal", has a pressed twin, "PlayClicked".
class PlayQuizButton final : public Clip {
public:
    PlayQuizButton();

private:
    void changeLook(const char *from, const char *to);
};
