#pragma once
#include "platform/clips/Clip.h"
#include "platform/text/Text.h"

// The picture of a player. One of its looks tells how fast the player has answered.
class DefaultProfilePhoto final : public Clip {
public:
    QString answerTime;

protected:
    void set(const QByteArray &field) override {
        if (Text *const text = child<Text>(field); text && !answerTime.isEmpty())
            text->setText(answerTime);
    }
};
