#pragma once
#include "logic/Popups.h"
#include "ui/popups/BottomSheet.h"

// Tells the player something, or asks for a yes or no.
class GeneralPopup final : public BottomSheet {
public:
    explicit GeneralPopup(const OneButtonPopup &popup);
    explicit GeneralPopup(const TwoButtonPopup &popup);

private:
    GeneralPopup(const QString &title, const QString &text, const Callback &dropped);
    void placeText();
    void setButton(const QByteArray &button, const QByteArray &label, const QString &text, const QString &usualKey,
                   const Callback &callback);
};
