#include "ui/widgets/registerCountdownUI.h"

#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "platform/clips/Clip.h"
#include "util/whileExists.h"

namespace {

constexpr double LETTER_SPACING = 19; // puts each digit on a flap of its own

// One line or two: their middle stands beside that of the flaps and their units.
void centerTitle(const Clip &panel) {
    Text *const title = panel.child<Text>("tournamentTextfield");
    const Node *const flap = panel.child("days"), *const unit = panel.child("daysTextfield");
    if (title && flap && unit)
        title->y = std::round((flap->y + unit->y + unit->height() - title->textHeight()) / 2);
}

void updateCountdownUI(const Clip &panel) {
    const auto [days, hours, minutes, seconds] = ClockUIManager::instance().left();
    const std::pair<const char *, int> numbers[] = {
        {"days", days}, {"hours", hours}, {"minutes", minutes}, {"seconds", seconds}};
    for (const auto &[name, number] : numbers) {
        Text *const field = panel.child<Text>(name);
        if (!field)
            continue;
        TextFormat format = field->defaultFormat();
        format.letterSpacing = LETTER_SPACING;
        field->setDefaultFormat(format);
        field->visible = true;
        FontManager::setFormatedText(field, QString("%1").arg(number, 2, 10, QChar('0')));
    }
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
    centerTitle(panel);
    ClockUIManager &clock = ClockUIManager::instance();
    scope.add(clock.ticked, whileExists(panel, updateCountdownUI));
    updateCountdownUI(panel);
    for (const char *number : {"days", "hours", "minutes", "seconds"})
        if (Node *const field = panel.child(number))
            field->visible = clock.isRunning();
}
