/*
 * Draws a week as a pie with a panel for the lost and one for the won. show() takes the share of
 * wins in percent, and that number drives both the filling of the pie, frame by frame, and the
 * ends of the lines from the panels to their slices. The lines are kept, so that removeLines() can
 * take them off again.
 */
#include "ui/screens/weekly/WeekDiagram.h"

#include "logic/sounds/SoundManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/lineUp.h"

#include <numbers>

namespace {

constexpr QColor LOST(0x5C, 0x5C, 0x5C), WON(0xFD, 0xC8, 0x3D);
constexpr QPointF PIE(0.45, -29.7), LOST_PANEL(-188.65, -243.5), WON_PANEL(170, -243.5);
constexpr double RADIUS = 177;
constexpr int IN_FRONT_OF_THE_SKY = 1;

} // namespace

void WeekDiagram::show(const LastWeek &week, Context &scope) {
    const int won = week.percentage();
    fillPie(won, scope);
    showPanel("lostPanel", week.losses(), "LOST_AGAINST_DESC", LOST);
    showPanel("winPanel", week.wins(), "WON_AGAINST_DESC", WON);
    // The panels hang high, so the lines end in the upper part of their slices.
    if (won < 100) {
        const double middle = (100 - won) / 2. + won;
        // The lost slice runs from won to 100. At 40 its middle is 70, on the lower left, so the
        // line goes to 87 instead, which is still within the slice; at 80 the middle, 90, is high
        // enough. At 100 there is no such slice.
        addLine(LOST_PANEL, middle < 85 ? 87 : middle, LOST);
    }
    if (won > 0)
        addLine(WON_PANEL, std::min(won / 2., 10.), WON);
}

void WeekDiagram::fillPie(int percentage, Context &scope) {
    Clip *const pie = _view.child<Clip>("diagram");
    // Bigger shares fill faster: the step is 1 for 10 percent, 3 for 50 and 4 for 100.
    const int step = 1 + int(percentage / 32. + 0.5);
    _filling = scope.frame([this, pie, percentage, step, sounds = 0]() mutable {
        constexpr int FRAMES_A_SOUND = 8;
        // The frame number is the percentage. The cap makes the last step land on it exactly,
        // which the test for the end relies on.
        const int frame = std::min(pie->currentFrame() + step, percentage);
        pie->gotoAndStop(frame);
        // One sound comes at the start, the next at frame 16, then one for every 8 frames.
        if (sounds == 0 || sounds < frame / FRAMES_A_SOUND) {
            SoundManager::play(SoundBundler::SoundFillDiagram);
            ++sounds;
        }
        if (frame == percentage)
            _filling->remove();
    });
}

void WeekDiagram::showPanel(const QByteArray &name, int people, const char *label, QColor color) {
    constexpr double WIDTH = 151, CORNER = 5, GAP = 6;
    constexpr int BEHIND_THE_TEXTS = 3;
    Node &panel = *_view.child(name);
    fill(panel, {{"peopleTextfield", LastWeek::peopleKey(people)}, {"textfield", label}});
    write(panel, "amount", QString::number(people));
    lineUp({panel.child("amount"), panel.child("peopleTextfield")}, GAP, 0);
    Text &text = *panel.child<Text>("textfield");
    // Can be told only once the label is written. A label of several lines gets a box 55 high
    // instead of 35, and is centred in it by its real height.
    const bool isLong = text.lineCount() > 1;
    const QRectF place = isLong ? QRectF(-WIDTH / 2, -32, WIDTH, 55) : QRectF(-WIDTH / 2, -17, WIDTH, 35);
    text.y = place.center().y() - text.textHeight() / 2;
    const auto box = std::make_shared<Shape>();
    box->draw(rectangle(place, CORNER), color);
    panel.add(box, BEHIND_THE_TEXTS);
}

void WeekDiagram::addLine(QPointF from, double to, QColor color) {
    constexpr double WIDTH = 4;
    // Percent run clockwise from the top, while an angle of 0 points right, hence the quarter
    // turn: 0 is the top, 25 the right.
    const double angle = 2 * std::numbers::pi * to / 100 - std::numbers::pi / 2;
    QPainterPath path(from);
    path.lineTo(PIE + RADIUS * QPointF(std::cos(angle), std::sin(angle)));
    const auto line = std::make_shared<Shape>();
    line->draw(path, Qt::NoBrush, QPen(color, WIDTH));
    _view.add(line, IN_FRONT_OF_THE_SKY);
    _lines.push_back(line);
}

void WeekDiagram::removeLines() {
    // The list is emptied first, so a second call finds nothing to remove.
    for (const NodePtr &line : std::exchange(_lines, {}))
        line->removeFromParent();
}
