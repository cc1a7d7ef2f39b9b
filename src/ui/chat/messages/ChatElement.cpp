/*
 * Gives the entries of a conversation their common parts: a grey row of text and a time that can
 * be renewed. An element that tells a time calls `addTimeTextfield` and then `placeTime`, which
 * stores the anchor and writes the words. From then on `refreshTime` alone keeps them current; on
 * an element without a time it does nothing.
 */
#include "ui/chat/messages/ChatElement.h"

#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/World.h"
#include "ui/timeAgo.h"
#include "ui/widgets/textField.h"

QString ChatElement::getDisplayedTimeFromTimestamp(double timestamp, const QString &fromApp) {
    constexpr qint64 SHORT_WHILE = 30;
    const double now = double(World::current().clock.wallTime()) / 1000;
    const qint64 elapsed = timestamp == 0 ? 0 : qint64(now - timestamp);
    // A time ahead of this device's clock gives a negative number and so also reads as a few
    // moments ago. At 29 seconds it still does, from 30 on `timeAgo` takes over.
    const QString time = elapsed < SHORT_WHILE ? TranslationManager::getText("A_FEW_MOMENTS_AGO") : timeAgo(elapsed);
    return fromApp.isEmpty()
               ? time
               : replaceFirst(TranslationManager::getText("CHAT_FROM_APP"), "{app}", fromApp) + ", " + time;
}

Text &ChatElement::addContextRow(const QString &text) {
    constexpr double WIDTH = 606, TEXT_WIDTH = 500, TOP = 5;
    // Kerning would draw the next word to the initial that ends a name.
    const TextFormat format{
        .font = "Sansation Bold", .size = 22, .color = Qt::white, .kerning = false, .alignment = Qt::AlignHCenter};
    const auto field = textField(format, {-TEXT_WIDTH / 2, TOP, TEXT_WIDTH, 0}, text);
    field->setWordWrap(true);
    // The height is known only once the words are wrapped, so the field starts at 0 and is fitted
    // here.
    field->setHeight(field->textHeight() + 8);
    field->setHardShadow(2, "#5B6266", 1); // white can't be read on this grey alone
    const double height = std::floor(TOP + field->textHeight() + 10);
    // Added before the field so that it lies beneath the words. A text 30 high gives a row of 45.
    addNew<Shape>()->draw(rectangle({-WIDTH / 2, 0, WIDTH, height}, 15), QColor("#B9B9B9"));
    add(field);
    return *field;
}

void ChatElement::addTimeTextfield(double timestamp, const QString &fromApp) {
    _timestamp = timestamp;
    _fromApp = fromApp;
    _time = textField({.font = "Sansation Bold", .size = 22, .color = "#6B7580"}, {}, {});
    add(_time);
}

// Needs `addTimeTextfield` before it, as `_time` is used unchecked. A share of 0.5 centres the
// time on the place, 1 lets it end there.
void ChatElement::placeTime(QPointF place, double share) {
    _timeX = place.x();
    _timeShare = share;
    _time->y = place.y();
    refreshTime();
}

void ChatElement::refreshTime() {
    if (!_time)
        return;
    _time->setText(getDisplayedTimeFromTimestamp(_timestamp, _fromApp));
    _time->setSize({_time->textWidth() + 7, _time->textHeight() + 7});
    // The width changes with the words, so `x` is worked out anew: at place 0 with share 0.5,
    // words 80 wide start at -40.
    _time->x = _timeX - _timeShare * _time->textWidth();
}
