#pragma once
#include "platform/clips/Clip.h"

// Each tap selects it or takes that back. Who listens for the tap finds the new state.
class ToggleButton : public Clip {
public:
    static inline const QByteArray UNSELECTED = "unselected", SELECTED = "selected";

    ToggleButton();

    void select() { setState(SELECTED); }
    void unselect() { setState(UNSELECTED); }
    const QByteArray &getState() const { return _state; }

    // A finger that comes upon it while it is selected shows "selectedClicked".
    bool hasSelectedOverState = false;

private:
    void setState(const QByteArray &state);
    void showState();

    QByteArray _state = UNSELECTED;
};
