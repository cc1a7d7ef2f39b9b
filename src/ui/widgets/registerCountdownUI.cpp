/*
 * Connects panels to two countdowns: one to the end of the tournament with days, and one to the
 * next best matches with hours only. Each registration writes the labels, subscribes an update
 * function to the clock's ticks and runs it once at once. Both updates share the code that writes
 * two-digit numbers into whichever fields a panel has.
 */
#include "ui/widgets/registerCountdownUI.h"

#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"
#include "logic/values/ClockUIManager.h"
#include "platform/clips/Clip.h"
#include "ui/fill.h"
#include "util/whileExists.h"

namespace {

// One line or two: their middle stands beside that of the flaps and their units.
void centerTitle(const Clip &panel) {
    Text *const title = panel.child<Text>("tournamentTextfield");
    const Node *const flap = panel.child("days"), *const unit = panel.child("daysTextfield");
    // The span runs from the top of the flap to the bottom of the unit. With a flap at 10, a unit
    // at 60 that is 20 high, and a title of 30, y is (10 + 80 - 30) / 2 = 30, and both middles lie
    // at 45.
    if (title && flap && unit)
        title->y = std::round((flap->y + unit->y + unit->height() - title->textHeight()) / 2);
}

using Numbers = std::initializer_list<std::pair<const char *, int>>;

void writeNumbers(const Clip &panel, double letterSpacing, Numbers numbers) {
    for (const auto &[name, number] : numbers) {
        Text *const field = panel.child<Text>(name);
        // Panels may lack some of the fields, such as the days.
        if (!field)
            continue;
        // The spacing goes into the default format before the text is written, so that the new
        // digits take it on.
        TextFormat format = field->defaultFormat();
        format.letterSpacing = letterSpacing;
        field->setDefaultFormat(format);
        // The field may have been hidden while the time was unknown; a tick brings it back.
        field->visible = true;
        // Pads with a zero to two digits: 7 becomes "07".
        FontManager::setFormatedText(field, QString("%1").arg(number, 2, 10, QChar('0')));
    }
}

void updateCountdownUI(const Clip &panel) {
    constexpr double LETTER_SPACING = 19; // puts each digit on a flap of its own
    const auto [days, hours, minutes, seconds] = ClockUIManager::instance().left();
    writeNumbers(panel, LETTER_SPACING, {{"days", days}, {"hours", hours}, {"minutes", minutes}, {"seconds", seconds}});
}

void updateBestMatchesClockUI(const Clip &panel) {
    constexpr double LETTER_SPACING = 12;
    constexpr int MOST_HOURS = 99;
    const auto [days, hours, minutes, seconds] = BestMatchesClockUIManager::instance().countdown().left();
    // Days are turned into hours, as this clock has no field for them: 2 days and 5 hours show 53.
    // More than 99 hours would need a third digit, so 5 days show 99.
    writeNumbers(panel, LETTER_SPACING,
                 {{"hours", std::min(days * 24 + hours, MOST_HOURS)}, {"minutes", minutes}, {"seconds", seconds}});
}

// Shows the time now and at each tick; no numbers while nobody knows it.
void follow(Context &scope, Clip &panel, Countdown &clock, void (*update)(const Clip &)) {
    scope.add(clock.ticked, whileExists(panel, update));
    update(panel);
    // Must come after the update, which makes the fields visible. A moment of 0 means that the
    // time is not known yet.
    for (const char *number : {"days", "hours", "minutes", "seconds"})
        if (Node *const field = panel.child(number))
            field->visible = clock.moment() != 0;
}

} // namespace

void registerCountdownUI(Context &scope, Clip &panel) {
    const std::pair<const char *, QString> labels[] = {{"tournamentTextfield", "TOURNAMENT_ENDS"},
                                                       {"daysTextfield", "DAYS_LABEL"},
                                                       {"hoursTextfield", "HOURS_LABEL"},
                                                       {"minutesTextfield", "MINUTES_LABEL"},
                                                       {"secondsTextfield", "SECONDS_LABEL"}};
    for (const auto &[field, key] : labels)
        TranslationManager::setText(panel.child<Text>(field), key);
    // Comes after the labels are set, because the title's height depends on its translated text.
    centerTitle(panel);
    follow(scope, panel, ClockUIManager::instance(), updateCountdownUI);
}

void registerBestMatchesClockUI(Context &scope, Clip &panel) {
    fill(panel, {{"description", "LIST_BESTMATCH_REFRESHED"}});
    // The same clock that the update function reads, so the ticks and the numbers belong together.
    follow(scope, panel, BestMatchesClockUIManager::instance().countdown(), updateBestMatchesClockUI);
}
