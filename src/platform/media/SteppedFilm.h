#pragma once
#include "platform/media/Film.h"

// Stands in for a film while a test moves the clock by hand: ten seconds of one picture, whatever its bytes. Without
// any it fails.
class SteppedFilm final : public Film {
public:
    static constexpr double LENGTH = 10'000;

    explicit SteppedFilm(const QByteArray &bytes);
    ~SteppedFilm() override;

    void playFrom(double milliseconds) override;
    void pause() override;
    void setSilent(bool) override {}

private:
    SlotPtr _opening, _end;
};
