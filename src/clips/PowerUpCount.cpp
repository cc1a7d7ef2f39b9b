/*
 * Draws a pill behind the number and sizes it to the text, and can tint the whole clip white for a
 * few frames.
 */
#include "clips/PowerUpCount.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"

namespace {

constexpr double HEIGHT = 52, LINE_WIDTH = 4;
constexpr int BLINK_FRAMES = 3;
constexpr Tint WHITE{{0, 0, 0}, {255, 255, 255}};

} // namespace

void PowerUpCount::setCount(int count) {
    Text *const field = child<Text>("textfield");
    const QString text = QString::number(count);
    // The same number draws nothing anew, so new colours wait for another one. The first call goes
    // on in any case, as there is no pill yet.
    if (!field || (_pill && field->text() == text))
        return;
    field->setText(text);
    field->setWidth(field->textWidth() + 4);
    // A field 44 wide gives a pill of 70 with the text at 13; one of 14 gives the least width, 52,
    // with the text at 19.
    const double width = std::max(HEIGHT, field->width() + 26);
    field->x = (width - field->width()) / 2;

    if (Node *const drawn = child("background"))
        drawn->visible = false;
    // At the bottom, so that the number stays in front.
    if (!_pill)
        add(_pill = std::make_shared<Shape>(), 0);
    _pill->clear();
    _pill->draw(rectangle({0, 0, width, HEIGHT}, HEIGHT / 2), _fill, QPen(_line, LINE_WIDTH));
}

void PowerUpCount::changePowerUpIndicator(std::function<void()> callback) {
    _blink.renew();
    // A blink that starts during another keeps the tint from before the first, not the white.
    if (!_tintBefore)
        _tintBefore = std::exchange(tint, WHITE);
    _blink.frame([this, callback = std::move(callback), left = BLINK_FRAMES]() mutable {
        if (--left > 0)
            return;
        // Taken out of the lambda before `renew` gives up the listener that holds it. The tint is
        // back by then, so the callback may start another blink.
        const auto then = std::move(callback);
        tint = *std::exchange(_tintBefore, {});
        _blink.renew();
        if (then)
            then();
    });
}
