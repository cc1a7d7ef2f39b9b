/*
 * Draws the graph from places that graphPlaces has worked out beforehand: rows with their numbers,
 * then the lines, the dates, and last the points. The points come after the lines so that they lie
 * over the ends of these. A tap on a point opens a tooltip with its score. The tooltip hangs on
 * the stage and not in the graph, so the graph keeps hold of it and takes it down when it leaves
 * or when another point is tapped.
 */
#include "ui/chat/stats/WeeksGraph.h"

#include "logic/values/ClockUIManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "platform/World.h"
#include "ui/chat/stats/GraphPoint.h"
#include "ui/chat/stats/StatsTooltip.h"
#include "ui/onTap.h"
#include "ui/widgets/displayMonthAndWeekFromNextSundayTimestamp.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

#include <QDateTime>
#include <QLineF>
#include <QTimeZone>

namespace {

// Pale letters, over a darker copy that makes them readable on the panel.
std::shared_ptr<Text> label(double opacity, Qt::Alignment alignment, QRectF place, const QString &text = {}) {
    QColor color("#7C828D");
    color.setAlphaF(float(opacity));
    const auto field =
        textField({.font = "Futura-Bold", .size = 18, .color = color, .alignment = alignment}, place, text);
    field->setHardShadow(0.5, "#4C626D");
    return field;
}

// The last day of the running tournament, which may end at midnight: on the evening after an end, that is no longer
// today. Its noon, as days are not all equally long.
qint64 comingSunday() {
    const Countdown &tournament = ClockUIManager::instance();
    const QDate today = QDateTime::fromMSecsSinceEpoch(World::current().clock.wallTime()).date();
    // An end at Monday 0:00 UTC, less one second, falls on Sunday. With no time left on the
    // countdown the weekday gives the date: Wednesday is day 3 and gets 4 days more, Sunday is day
    // 7 and stays.
    const QDate sunday = tournament.secondsLeft() > 0
                             ? QDateTime::fromSecsSinceEpoch(tournament.moment() - 1, QTimeZone::utc()).date()
                             : today.addDays(7 - today.dayOfWeek());
    return QDateTime(sunday, {12, 0}).toMSecsSinceEpoch();
}

} // namespace

WeeksGraph::WeeksGraph(PvPWeeklyStats::Weeks weeks) {
    const GraphPlaces places = graphPlaces(weeks);
    addRows(places);
    addLines(places);
    addDates(places);
    const auto shown = lastWeeks(weeks);
    // lastWeeks gives the same weeks in the same order as those in places, so one index serves
    // both.
    for (size_t i = 0; i < shown.size(); ++i)
        addPoints(places.weeks[i], *shown[i]);
}

void WeeksGraph::addRows(const GraphPlaces &places) {
    constexpr double DISTANCE = 35, LABEL_WIDTH = 60, GAP = 14;
    constexpr QSizeF ROW(480, 32);
    const auto rows = addNew<Shape>();
    // Five rows of 32, 35 apart, end at 4 * 35 + 32 = 172, which is GraphPlaces::HEIGHT. Changing
    // one of these numbers alone pulls the rows away from the points.
    for (int i = 0; i < GraphPlaces::ROWS; ++i) {
        rows->draw(rectangle({{0, i * DISTANCE}, ROW}, 5), Qt::white);
        // Beside the upper edge, where the points of this number stand.
        const auto number = label(0.69, Qt::AlignRight,
                                  {-LABEL_WIDTH - GAP, i * DISTANCE - ROW.height() / 2, LABEL_WIDTH, ROW.height()},
                                  QString::number(places.labels[i]));
        verticalCenterTextfield(*number);
        add(number);
    }
}

void WeeksGraph::addLines(const GraphPlaces &places) {
    const auto lines = addNew<Shape>();
    for (const bool isUser : {false, true})
        for (size_t i = 1; i < places.weeks.size(); ++i) {
            const auto &from = places.weeks[i - 1], &to = places.weeks[i];
            QLineF line = isUser ? QLineF(from.user, to.user) : QLineF(from.opponent, to.opponent);
            // Shortening moves the far end only, so the line stops at the rim of the newest point.
            if (to.weeksAgo == 0)
                line.setLength(line.length() - GraphPlaces::RADIUS); // one can look through the ring
            QPainterPath path(line.p1());
            path.lineTo(line.p2());
            lines->draw(path, Qt::NoBrush, QPen(GraphPoint::color(isUser), 3));
        }
}

void WeeksGraph::addDates(const GraphPlaces &places) {
    // As wide as the weeks are apart in graphPlaces, so that the fields of neighbouring dates meet
    // but do not overlap.
    constexpr double WIDTH = 90, TOP = 180;
    const qint64 sunday = comingSunday();
    for (const GraphPlaces::Week &week : places.weeks) {
        const auto date = label(0.5, Qt::AlignHCenter, {week.user.x() - WIDTH / 2, TOP, WIDTH, 25});
        displayMonthAndWeekFromNextSundayTimestamp(*date, week.weeksAgo, sunday);
        add(date);
    }
}

void WeeksGraph::addPoints(const GraphPlaces::Week &week, const PvPWeeklyStats &stats) {
    constexpr double REACH = 36;
    const bool isOver = week.weeksAgo > 0;
    const auto opponent = addNew<GraphPoint>(stats.opponentScore, week.opponent, false, isOver);
    const auto user = addNew<GraphPoint>(stats.userScore, week.user, true, isOver);
    // Between the two, a touch means the nearer one.
    const double half = std::abs(week.opponent.y() - week.user.y()) / 2, toOther = std::min(REACH, half);
    // Points at 50 and 90 are 40 apart, so each reaches 20 towards the other and 36 away from it.
    // At equal heights toOther is 0: the opponent's point then takes the touches above, the user's
    // those below.
    const bool isUserAbove = week.user.y() < week.opponent.y();
    user->setReach(isUserAbove ? REACH : toOther, isUserAbove ? toOther : REACH);
    opponent->setReach(isUserAbove ? toOther : REACH, isUserAbove ? REACH : toOther);
    if (week.areClose) {
        opponent->setOtherScore(stats.userScore);
        user->setOtherScore(stats.opponentScore);
    }
    for (GraphPoint *point : {opponent.get(), user.get()})
        onTap(*point, "", [this, point] { showTooltip(*point); });
}

void WeeksGraph::showTooltip(const GraphPoint &point) {
    removeTooltip();
    _tooltip = std::make_shared<StatsTooltip>(point.getScore(), point.getIsUser(), point.getOtherScore());
    _tooltip->x = point.getCenter().x();
    _tooltip->y = point.getCenter().y();
    // On the stage the tooltip does not inherit the graph's scale, so it is given here.
    _tooltip->scaleX = _tooltip->scaleY = toStage().m11();
    UIUtils::stage()->add(_tooltip);
}

// Does nothing when no tooltip is open, so showTooltip and departed need not ask first.
void WeeksGraph::removeTooltip() {
    if (const auto tooltip = std::exchange(_tooltip, nullptr))
        tooltip->removeFromParent();
}
