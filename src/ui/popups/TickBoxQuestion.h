#pragma once
#include "ui/popups/BottomSheet.h"

// Asks for a yes or no, with a box to tick. The yes is green, or red as the `deleteButton`.
class TickBoxQuestion : public BottomSheet {
protected:
    struct Texts {
        QString title, description, tick;
    };
    TickBoxQuestion(const Texts &texts, std::function<void(bool isTicked)> onYes, std::function<void()> onNo = {},
                    const QByteArray &yesButton = "yesButton");

    Clip &_tick;

private:
    bool _isTicked = false;
};
