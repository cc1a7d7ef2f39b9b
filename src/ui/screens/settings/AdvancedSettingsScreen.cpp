/*
 * Edits a private copy of the settings through a list of switches and hands it over on the way
 * out. The constructor decides which options there are, addGroup and row build them, and flip
 * changes the copy as a switch is tapped. Nothing reaches the SettingsController before goBack. An
 * Option points to a member of the data, so one row builder serves them all.
 */
#include "ui/screens/settings/AdvancedSettingsScreen.h"

#include "clips/Clips.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"

AdvancedSettingsScreen::AdvancedSettingsScreen(const AdvancedSettingsData &data)
    : _data(data) {
    using Data = AdvancedSettingsData;
    setTitle("ADVANCED_SETTINGS_BTN");
    addGroup("NOTIFICATIONS_TITLE", {{&Data::pushNotificationEnabled, "PUSH_NOTIF_BTN", {}, "Push Notification"}});
    addGroup("GAMEPLAY_TITLE",
             {{&Data::hasSoundFX, "SOUND_SETTINGS"},
              {&Data::opponentGuessEnabled, "OPPONENT_ANSWER_BTN", "OPPONENT_ANSWER_DESC", "Show Opponent Answer"}});
    // What can't be used here gets no row. Its value stays in _data as it came and is still handed
    // over in goBack.
    std::vector<Option> privacy;
    if (data.isFacebookSettingActivated)
        privacy.push_back(
            {&Data::guessedSongsEnabled, "GUESSED_MOVIES_BTN", "GUESSED_MOVIES_DESC", "Guessed Songs Publish"});
    if (data.isChatSettingActivated)
        privacy.push_back(
            {&Data::chatWithStrangerEnabled, "STRANGER_CHAT_BTN", "STRANGER_CHAT_DESC", "Chat With Stranger"});
    privacy.push_back({&Data::showOnlineStatusEnabled, "USER_ONLINE_BTN", "USER_ONLINE_DESC"});
    if (Game::instance().localDiscoveryManager->isSupported())
        privacy.push_back({&Data::hasLocalDiscoveryEnabled, "LOCAL_DISCOVERY_BTN", "LOCAL_DISCOVERY_DESC"});
    addGroup("PRIVACY_TITLE", privacy);
}

void AdvancedSettingsScreen::addGroup(const QString &title, const std::vector<Option> &options) {
    // Measures the column before adding to it, so the new node starts right where the last one
    // ended.
    const auto addBelow = [](Node &column, const NodePtr &next) {
        next->y = column.bounds().bottom();
        column.add(next);
    };
    const auto header = Clips::make("AdvancedSettingsTitle");
    fill(*header, {{"title", title}});
    addBelow(*_content, header);

    const auto list = std::make_shared<Node>();
    for (const Option &option : options) {
        // Lines go between rows and not at the ends: three options get two lines.
        if (!list->children().empty())
            addBelow(*list, Clips::make("AdvancedSettingsLineSeparator"));
        addBelow(*list, row(option));
    }
    addInPanel(list, 0);
}

std::shared_ptr<Clip> AdvancedSettingsScreen::row(const Option &option) {
    const auto row = Clips::make("AdvancedSettingsOption");
    fill(*row, {{"textfield", option.title}});
    if (option.description.isEmpty())
        row->child("description")->removeFromParent(); // and the row is lower
    else
        fill(*row, {{"description", option.description}});
    auto &slider = *row->child<Clip>("slider");
    // The child is gone if the option has no description, and the slider then stays where the clip
    // has it.
    if (Text *const description = row->child<Text>("description")) {
        constexpr double ROOM_BELOW = 14;
        // The height must be set before the row is measured for the slider. A text 40 high gets
        // 54; in a row 100 high, a slider of 40 then sits at 30.
        description->setHeight(description->textHeight() + ROOM_BELOW);
        slider.y = (row->bounds().height() - slider.canvas().height()) / 2;
    }
    slider.gotoAndStop(_data.*option.choice ? "On" : "Off");
    // The option is copied because the list it comes from is gone once the constructor ends. The
    // slider can go by reference, as it owns this handler.
    slider.on(Event::CLICK, [this, option, &slider] { flip(option, slider); });
    return row;
}

void AdvancedSettingsScreen::flip(const Option &option, Clip &slider) {
    bool &isOn = _data.*option.choice;
    // The animation starts from the old value, so it is chosen before the flip; the log below
    // reports the new one.
    slider.gotoAndPlay(isOn ? "OnToOff" : "OffToOn");
    isOn = !isOn;
    Game::instance().trackerManager->logEvent(AnalyticsConstants::TOGGLE_SETTING_EVENT +
                                                  (' ' + QString(option.trackedName)),
                                              {{"value", isOn ? "on" : "off"}});
}

// Passes on the whole copy, whether or not anything was flipped. The screen closes in the callback
// of the last call, not at the tap.
void AdvancedSettingsScreen::goBack() {
    SettingsController &settings = *Game::instance().settingsController;
    settings.setShouldPostOGAction(_data.guessedSongsEnabled);
    settings.setShouldShowOpponentAnswer(_data.opponentGuessEnabled);
    settings.setShouldEnableLocalDiscovery(_data.hasLocalDiscoveryEnabled);
    settings.saveSoundsFX(_data.hasSoundFX);
    // Two values are turned round: allowing strangers to chat sends shouldFilterChat as false, and
    // showing the online status sends shouldRemainOffline as false. The location has no switch on
    // this screen and goes back as it came.
    settings.setShouldSaveAdvanceSettingsOnServer({{"shouldPush", _data.pushNotificationEnabled},
                                                   {"shouldFilterChat", !_data.chatWithStrangerEnabled},
                                                   {"shouldShowLocation", _data.showUserLocationEnabled},
                                                   {"shouldRemainOffline", !_data.showOnlineStatusEnabled}},
                                                  _context.guard([this] { PageScreen::goBack(); }));
}
