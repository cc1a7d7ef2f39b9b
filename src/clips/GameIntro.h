#pragma once
#include "platform/clips/Clip.h"

// The two players before a quiz, while its films load. It stays behind the questions: their ground, the frame of the
// film, and the scores.
class GameIntro final : public Clip {
public:
    // Whether it counts the loaded films while it waits for them.
    bool showLoadingWheel = false;

protected:
    void set(const QByteArray &what) override;
};
