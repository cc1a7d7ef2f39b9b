/*
 * Draws one or two coloured boxes with numbers above the node's origin and a tip that points down
 * towards it.
 */
#include "ui/chat/stats/StatsTooltip.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/onTap.h"
#include "ui/widgets/textField.h"

namespace {

constexpr QSizeF BOX(75, 30);
// Heights are negative because y grows downwards: the lower box spans -47 to -17, and the tip ends
// at -11, short of the origin.
constexpr double BOTTOM = -17, TIP = -11, TIP_WIDTH = 10, CORNER = 5;

QColor boxColor(bool isUser) {
    return isUser ? "#188FCD" : "#92C709";
}

} // namespace

StatsTooltip::StatsTooltip(int amount, bool isPointingToUser, std::optional<int> secondAmount) {
    QPainterPath tip({-TIP_WIDTH / 2, BOTTOM});
    tip.lineTo(TIP_WIDTH / 2, BOTTOM);
    tip.lineTo(0, TIP);
    addNew<Shape>()->draw(tip, boxColor(isPointingToUser));
    // With a second amount the lower box loses its upper corners and the other, from -77 to -47,
    // its lower ones, so the two join into one shape. The tip has the colour of the lower box.
    addBox(amount, isPointingToUser, BOTTOM, secondAmount ? 0 : CORNER, CORNER);
    if (secondAmount)
        addBox(*secondAmount, !isPointingToUser, BOTTOM - BOX.height(), CORNER, 0);
    setTappable(*this, false); // the points behind it stay within reach
}

void StatsTooltip::addBox(int amount, bool isUser, double bottom, double upperRadius, double lowerRadius) {
    const QRectF place({-BOX.width() / 2, bottom - BOX.height()}, BOX);
    addNew<Shape>()->draw(rectangle(place, upperRadius, lowerRadius), boxColor(isUser));
    const auto text = textField({.font = "Futura-Bold", .size = 22, .color = Qt::white, .alignment = Qt::AlignHCenter},
                                place, QString::number(amount));
    if (!isUser)
        text->setHardShadow(2, "#4C592D", 1); // white alone is hard to read on this green
    add(text);
}
