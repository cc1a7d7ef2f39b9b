/*
 * Shows a text in a paper bubble that slides down into place and can change between its full size
 * and a small one with a teaser. The sizes are worked out once, in the constructor. Sliding, the
 * time to read and resizing share one context, and each phase renews it to end the one before.
 * Taps are off until a first resize is done, and again during each later one.
 */
#include "ui/widgets/BubbleSpeach.h"

#include "platform/display/Shape.h"
#include "platform/text/wholeCharacters.h"
#include "ui/onTap.h"
#include "ui/widgets/speechBubble.h"
#include "ui/widgets/textField.h"

namespace {

constexpr int MS_PER_CHARACTERS = 60, TEASER_LENGTH = 10;
constexpr double TARGET_WIDTH_MIN = 195, TRIANGLE_HEIGHT = 30, TARGET_HEIGHT_MIN = 94 - TRIANGLE_HEIGHT;
constexpr double TXT_MAX_WIDTH = 580, TXT_MIN_HEIGHT = 27;
constexpr double MARGIN = 15, FAR_MARGIN = 20; // left, right
constexpr double EDGE = 12;                    // above and below
constexpr int RESIZE_FRAMES = 5, SLIDE_FRAMES = 5;
constexpr double SLIDE_STEP = 13;

// The tail hangs down near the left corner.
QPainterPath outline(QSizeF body) {
    constexpr double CORNER = 12;
    // The body's height leaves out the tail, whose tip lies 30 below it.
    const double bottom = body.height();
    return speechBubble({QPointF(), body}, CORNER, {{{60, bottom}, {40, bottom + TRIANGLE_HEIGHT}, {20, bottom}}});
}

} // namespace

// A text shorter than its teaser does not shrink by itself: 12 plain characters would become 10
// and three dots, which is 13.
BubbleSpeach::BubbleSpeach(const QString &text, std::function<void()> callback, bool animation)
    : _full(text)
    , _teaser(wholeCharacters(text.left(TEASER_LENGTH)) + "...")
    , _callback(std::move(callback))
    , _animates(animation && _teaser.size() <= text.size())
    , _shape(addNew<Shape>())
    , _text(textField({.font = "Sansation Bold", .size = 22, .color = "#321B29"},
                      {MARGIN, EDGE, TXT_MAX_WIDTH, TXT_MIN_HEIGHT}, text)) {
    add(_text);
    setTappable(*this, false);
    // A text wider than 580 wraps and grows in height instead; a narrower one gets a field of its
    // own width with 5 to spare.
    if (_text->textWidth() > TXT_MAX_WIDTH) {
        _text->setWordWrap(true);
        _text->setHeight(_text->textHeight());
    } else {
        _text->setWidth(_text->textWidth() + 5);
    }
    // A field of 300 x 27 gives a body of 335 x 64: the width is 15 + 300 + 20, and the height of
    // 27 + 24 = 51 is raised to the least one.
    _expandedBody = {std::max(TARGET_WIDTH_MIN, std::floor(MARGIN + _text->width() + FAR_MARGIN)),
                     std::max(TARGET_HEIGHT_MIN, std::floor(_text->height() + 2 * EDGE))};
    draw(_expandedBody);
    on(Event::CLICK, [this] { _state == EXPANDED ? shrink() : expand(); });
}

void BubbleSpeach::appear() {
    // The first place is remembered, so a bubble that arrives again starts from there and does not
    // end up another 65 lower.
    _top = _top.value_or(y);
    y = *_top;
    _context.renew();
    _context.frame([this, frame = 0]() mutable {
        if (++frame <= SLIDE_FRAMES) {
            y += SLIDE_STEP;
            return;
        }
        glow = Glow{.color = QColor(0, 0, 0, 128), .blur = 3, .offset = {2, 2}};
        // Ends the slide; otherwise this handler would run again in the next frame and start the
        // time to read anew. That time is 60 ms for each character, so 3 seconds for 50.
        _context.renew();
        if (_animates)
            _context.after(double(_full.size()) * MS_PER_CHARACTERS, [this] {
                shrink();
                finishReading();
            });
        else
            finishReading();
    });
}

void BubbleSpeach::finishReading() {
    // The callback is taken out before it is called, so it runs once, however often the bubble
    // appears.
    if (const auto callback = std::exchange(_callback, {}))
        callback();
}

void BubbleSpeach::shrink() {
    // A body that already has the least size has nothing to gain from the teaser and stays
    // expanded.
    if (_expandedBody.width() > TARGET_WIDTH_MIN || _expandedBody.height() > TARGET_HEIGHT_MIN)
        resize(SHRINKED, {TARGET_WIDTH_MIN, TARGET_HEIGHT_MIN});
}

void BubbleSpeach::expand() {
    resize(EXPANDED, _expandedBody);
}

void BubbleSpeach::resize(const QByteArray &state, QSizeF body) {
    _state = state;
    // Hidden meanwhile, because the text is laid out for the final body only.
    _text->visible = false;
    setTappable(*this, false);
    _context.renew();
    _context.frame([this, body, left = RESIZE_FRAMES]() mutable {
        if (left > 0) {
            // Dividing what is left by the frames left gives even steps: from 335 to 195 the width
            // loses 28 in each of 5 frames. The sixth frame puts the text back.
            draw(_body + (body - _body) / left--);
            return;
        }
        const bool isExpanded = _state == EXPANDED;
        _text->setWordWrap(isExpanded);
        _text->setSize(body - QSizeF(MARGIN + FAR_MARGIN, 2 * EDGE));
        _text->setText(isExpanded ? _full : _teaser);
        // Drawn once more after the new text is set, because its height decides where it stands.
        draw(body);
        _text->visible = true;
        setTappable(*this, true);
        _context.renew();
    });
}

void BubbleSpeach::draw(QSizeF body) {
    _body = body;
    _text->y = std::round((body.height() - _text->textHeight()) / 2);
    drawPaper(*_shape, outline(body));
}

void BubbleSpeach::drawPaper(Shape &shape, const QPainterPath &outline) {
    QLinearGradient paper(0, outline.boundingRect().top(), 0, outline.boundingRect().bottom());
    paper.setColorAt(0, "#FFFDF9");
    paper.setColorAt(1, "#EFE6DA");
    shape.clear();
    shape.draw(outline, paper, QPen(QColor("#CBBFB2"), 2));
}
