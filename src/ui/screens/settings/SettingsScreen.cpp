/*
 * Builds the list of settings from one table and keeps its texts up to date. The constructor makes
 * a clip for each row on offer and names it after the row; refresh() finds the clips again by
 * these names and writes titles, values, version and player. A tap goes from the row's function to
 * the settings controller, or to the help page.
 */
#include "ui/screens/settings/SettingsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SessionController.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/settings/playerTicket.h"

namespace {

constexpr Setting HELP_URL("HELP_URL");

void showHelp() {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::OPEN_HELP_EVENT);
    AddressGate::instance().open(HELP_URL);
}

// On iOS the row for linked accounts is left out altogether, not just hidden.
bool hasLinkedAccounts() {
    return !DeviceFacts::instance().isiOS();
}

QString languageName() {
    return TranslationManager::LOCALE_NAMES.at(TranslationManager::getCurrentLocale());
}

// A row is named as its icon in `SettingsIcon.svg`.
struct Row {
    const char *name, *title;
    // Gets the controller at the time of the tap, so the table itself holds no state.
    void (*open)(SettingsController &settings);
    // Asked once, as the screen is built; a later change of the answer would not add or remove a
    // row.
    bool (*isOffered)() = [] { return true; };
    QString (*value)() = [] { return QString(); }; // at its end, what is chosen now
};
// The order here is the order on the screen. The name serves three ends: it names the clip, picks
// the frame of the icon, and lets refresh() find the row.
const Row ROWS[]{
    {"accountBtn", "ACCOUNT_SETTINGS", [](auto &settings) { settings.showAccountSettingsScreen(); }},
    {.name = "languageBtn",
     .title = "LANGUAGES_SETTINGS",
     .open = [](auto &settings) { settings.showSelectLocaleScreen(); },
     .value = languageName},
    {"advancedBtn", "ADVANCED_SETTINGS_BTN", [](auto &settings) { settings.showAdvancedSettings(); }},
    {"helpBtn", "HELP_SETTINGS", [](auto &) { showHelp(); }},
    {"legalButton", "LEGAL_TERMS_TITLE", [](auto &settings) { settings.showLegalTermsScreen(); }},
    {"linkedBtn", "LINKED_ACCOUNTS_TITLE", [](auto &settings) { settings.showLinkedAccounts(); }, hasLinkedAccounts},
};

// The title may reach up to 16 before whatever stands at the end of the row. That is the value's
// text, which is taken to sit at the right of its field: with x 300, width 200 and a text 80 wide
// it begins at 420, so the title ends at 404. Without a value the attention symbol sets the limit,
// even while it is hidden. The value must be written first, as its text is measured.
void fillRow(Clip &clip, const Row &row) {
    constexpr double GAP = 16;
    write(clip, "value", row.value());
    const Text &value = *clip.child<Text>("value");
    const double end =
        value.text().isEmpty() ? clip.child("attentionSymbol")->x : value.x + value.width() - value.textWidth();
    Node &title = *clip.child("textfield");
    title.setWidth(end - GAP - title.x);
    fill(clip, {{"textfield", row.title}});
}

} // namespace

SettingsScreen::SettingsScreen()
    : _view(Clips::make("SettingsView"))
    , _rows(*_view->child("rows")) {
    constexpr double DISTANCE = 98;
    for (const Row &row : ROWS) {
        if (!row.isOffered())
            continue;
        const auto clip = Clips::make("SettingsRow");
        clip->name = row.name;
        // Counts the rows already there, so one that is not offered leaves no gap: after two rows
        // the next stands at 196.
        clip->y = DISTANCE * double(_rows.children().size());
        clip->child<Clip>("icon")->gotoAndStop(row.name);
        clip->child("attentionSymbol")->visible = false;
        onTap(*clip, "", [&row] { row.open(*Game::instance().settingsController); });
        _rows.add(clip);
    }
    // Must follow the loop, since the version moves down by the height of the finished rows.
    _view->child("version")->y += _rows.bounds().height();
    _content->add(_view);
}

void SettingsScreen::refresh() {
    const Game &game = Game::instance();
    setTitle("SETTINGS");
    // A row that was not offered has no clip, and is passed over.
    for (const Row &row : ROWS)
        if (auto *const clip = _rows.child<Clip>(row.name))
            fillRow(*clip, row);
    fill(*_view, {{"version.versionText", "VERSION_LABEL"}});
    write(*_view, "version.versionNumber", game.appVersion + (GameConstants::instance().isPremium ? " Plus" : ""));
    showPlayerTicket(_context, *_view, "userPicture", game.sessionController->getDisplayedName());
    _rows.child("accountBtn")->child("attentionSymbol")->visible = game.sessionController->hasPendingEmails();
}
