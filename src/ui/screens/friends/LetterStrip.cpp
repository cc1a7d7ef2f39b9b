/*
 * Draws a column of letters and turns the height of a touch into one of them. Pressing and moving
 * both run through browse(), which calls back only when the letter changes. Lifting or leaving
 * forgets the letter, so the next touch reports again even on the same one. `letters` must not be
 * empty, or the clamp would have an upper limit below 0.
 */
#include "ui/screens/friends/LetterStrip.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/widgets/textField.h"

namespace {

constexpr double WIDTH = 60, HEIGHT = 750, LETTER_HEIGHT = 27, TOP = 10;

} // namespace

LetterStrip::LetterStrip(const QString &letters, std::function<void(QChar)> onLetter)
    : _letters(letters)
    , _onLetter(std::move(onLetter))
    , _ground(addNew<Shape>()) {
    _ground->draw(rectangle({0, 0, WIDTH, HEIGHT}, WIDTH / 2), Qt::black);
    const TextFormat format{
        .font = "Sansation Regular", .size = 20, .color = QColor("#4C626D"), .alignment = Qt::AlignHCenter};
    for (int i = 0; i < letters.size(); ++i)
        add(textField(format, {0, TOP + i * LETTER_HEIGHT, WIDTH, LETTER_HEIGHT}, letters[i]));
    childrenTakeTouches = false;
    light(false);

    on(Event::DOWN, [this](Event &touch) {
        touch.stop(); // the list stays where it is
        browse(touch);
    });
    on(Event::MOVE, [this](const Event &touch) { browse(touch); });
    for (const QByteArray &end : {Event::UP, Event::OUT})
        on(end, [this] {
            _letter.reset();
            light(false);
        });
}

void LetterStrip::browse(const Event &touch) {
    light(true);
    const double y = toStage().inverted().map(touch.stagePosition).y();
    // At y = 100, (100 - 10) / 27 is 3.3, so index 3, the fourth letter. Touches above or below
    // the letters count as the first or last one.
    const QChar letter = _letters[std::clamp(int((y - TOP) / LETTER_HEIGHT), 0, int(_letters.size()) - 1)];
    if (std::exchange(_letter, letter) != letter)
        _onLetter(letter);
}

void LetterStrip::light(bool isTouched) {
    _ground->alpha = isTouched ? 0.3 : 0.1;
}
