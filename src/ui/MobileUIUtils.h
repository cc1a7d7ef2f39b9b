#pragma once
#include "platform/display/Node.h"

// What lies behind the things on many screens.
namespace MobileUIUtils {

// One colour on the whole stage.
NodePtr createDefaultBackground(QColor color = Qt::black);
// The theatre curtain, on the whole stage.
void addCurtainBackground(Node &parent);
// Its halves, 383 x 1373 units each, for scenes that draw it aside.
void addLeftCurtain(Node &parent);
void addRightCurtain(Node &parent);

// The panel of a list, 610 units wide, and the line between two of its entries.
NodePtr createListDefaultBackground(double listHeight);
NodePtr createListDefaultLineSeparator();
// Puts a list on such a panel, in the middle of a page that is as wide as the design.
void addInPanel(Node &page, const NodePtr &list, double top);

} // namespace MobileUIUtils
