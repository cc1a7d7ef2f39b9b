/*
 * Lights up under a finger, then returns to the look of `_isSelected`; a touch by itself selects
 * nothing.
 */
#include "clips/ShopTab.h"

ShopTab::ShopTab() {
    childrenTakeTouches = false;
    on(Event::DOWN, [this] { gotoAndStop(2); });
    for (const QByteArray &end : {Event::UP, Event::OUT})
        on(end, [this] { setSelected(_isSelected); });
}

void ShopTab::setSelected(bool isSelected) {
    _isSelected = isSelected;
    gotoAndStop(isSelected ? 2 : 1);
}
