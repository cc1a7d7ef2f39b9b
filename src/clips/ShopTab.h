#pragma once
#include "platform/clips/Clip.h"

// A tab at the foot of the shop: lit while it is selected or a finger is on it.
class ShopTab final : public Clip {
public:
    ShopTab();

    void select() { setSelected(true); }
    void deselect() { setSelected(false); }
    bool getIsSelected() const { return _isSelected; }

private:
    void setSelected(bool isSelected);

    bool _isSelected = false;
};
