/*
 * Shows the opponent's words in two forms, one after the other. A frame callback copies the place
 * of the panel and then lets popUp() do the next step. At first that is a large bubble that grows
 * beside the picture; after moveAbove() it is a BubbleSpeach, added once the panel is low enough.
 */
#include "ui/screens/play/OpponentMessage.h"

#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/widgets/BubbleSpeach.h"
#include "ui/widgets/speechBubble.h"
#include "ui/widgets/textField.h"

namespace {

constexpr double TAIL = 22; // on the left

// The tail is a triangle halfway up the left side: for a body with its left edge at 0 and its
// middle at 0, it runs from (0, -11) to the tip (-22, 0) and back to (0, 11).
QPainterPath outline(const QRectF &body) {
    constexpr double CORNER = 16;
    const double middle = body.center().y();
    return speechBubble(
        body, CORNER,
        {{{body.left(), middle - TAIL / 2}, {body.left() - TAIL, middle}, {body.left(), middle + TAIL / 2}}});
}

} // namespace

OpponentMessage::OpponentMessage(const Node &panel, const QString &text)
    : _panel(panel)
    , _text(text) {
    takesTouches = childrenTakeTouches = false;
    follow();
    standBeside();
}

void OpponentMessage::arrived() {
    // The place is copied first, because popUp() decides by x and y.
    _context.frame([this] {
        follow();
        popUp();
    });
}

void OpponentMessage::follow() {
    x = _panel.x;
    y = _panel.y;
    visible = _panel.visible;
}

// Between the opponent's name and their stars. It grows from the tip of its tail.
void OpponentMessage::standBeside() {
    constexpr QPointF TIP(146, 112);
    constexpr QSizeF ROOM(400, 72);
    constexpr double SIDE = 18, EDGE = 7;
    const auto bubble = addNew<Node>();
    bubble->x = TIP.x();
    bubble->y = TIP.y();
    bubble->visible = false;
    // Added before the words so that it lies beneath them, but drawn last, when their final size
    // is known.
    const auto ground = bubble->addNew<Shape>();
    // The words start at 22 + 18 = 40. The paper reaches 18 further left, to 22, and its tail ends
    // at 0, the point from which the bubble is scaled.
    const auto words =
        textField({.font = "Sansation Bold", .size = 26, .color = "#321B29", .alignment = Qt::AlignHCenter},
                  {{TAIL + SIDE, 0}, ROOM}, _text);
    words->setWordWrap(true);
    reduceFontSizeIfHeightTooBig(*words, 3);
    words->setSize({words->textWidth() + 2, words->textHeight()});
    words->y = -std::round(words->height() / 2);
    bubble->add(words);
    BubbleSpeach::drawPaper(
        *ground,
        outline(QRectF(words->x, words->y, words->width(), words->height()).adjusted(-SIDE, -EDGE, SIDE, EDGE)));
}

void OpponentMessage::popUp() {
    constexpr double SCALES[]{0.4, 0.71, 1.03, 1.1, 1.05, 1}, EDGE_OF_SCENE = -320;
    // The panel is still outside the scene.
    if (x < EDGE_OF_SCENE)
        return;
    if (_isAbove)
        return slideDown();
    // One scale a frame: it swells to 1.1 and settles at 1, after which nothing is left to do.
    if (_step == std::size(SCALES))
        return;
    Node &bubble = *children().front();
    bubble.visible = true;
    bubble.scaleX = bubble.scaleY = SCALES[_step++];
}

void OpponentMessage::moveAbove() {
    // Set before the large bubble goes, since popUp() takes the first child for granted until
    // then.
    _isAbove = true;
    removeChildren();
    takesTouches = childrenTakeTouches = true;
}

// To the opponent's picture, once they have come back below the screen.
void OpponentMessage::slideDown() {
    // The second check makes sure that the bubble is added only once.
    if (y < 0 || !children().empty())
        return;
    const auto bubble = std::make_shared<BubbleSpeach>(_text);
    bubble->y = -126.95;
    add(bubble);
}
