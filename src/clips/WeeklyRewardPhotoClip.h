#pragma once
#include "platform/clips/Clip.h"

// A player with a time below the picture.
class WeeklyRewardPhotoClip final : public Clip {
public:
    QString answerTime; // shows on the third frame

private:
    void set(const QByteArray &part) override;
};
