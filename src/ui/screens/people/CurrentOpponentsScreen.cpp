/*
 * Lists a profile's opponents under three tabs and sorts them anew for the tab in use. What the
 * screen needs to be rebuilt sits in one Data record: getData() hands out a copy with the current
 * scroll position and tab, renderWithData() takes it back, and arrived() then scrolls to the old
 * place. The online state and the compatibility come separately through update(), which draws the
 * list again, so rows may change places at that moment.
 */
#include "ui/screens/people/CurrentOpponentsScreen.h"

#include "logic/controller/ProfileController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "platform/text/Text.h"
#include "ui/widgets/MusicCompatibilityManager.h"
#include "ui/writeName.h"

CurrentOpponentsScreen::CurrentOpponentsScreen(std::shared_ptr<ProfileDetails> profile)
    : SortedListScreen("ProfileTopBar",
                       {{"firstTab", "ONLINE_TAB"}, {"middleTab", "NAME_TAB"}, {"lastTab", "MUSIC_COMP_TAB"}},
                       AnalyticsConstants::SHOW_PROFILE_OPPONENTS_EVENT)
    , _data{std::move(profile)} {
    setTitle("CURRENT_OPPONENTS_LABEL");
}

void CurrentOpponentsScreen::update(const OpponentsInfo &opponentsInfo) {
    _data.opponentsInfo = opponentsInfo;
    render();
}

// Reads the scroll position and the tab from where they live. The fields of the same meaning in
// _data hold just what was last restored.
std::any CurrentOpponentsScreen::getData() const {
    return Data{_data.profile, _data.opponentsInfo, _scroller.scrollPosition().y(), _tab};
}

void CurrentOpponentsScreen::renderWithData(const std::any &data) {
    // Throws std::bad_any_cast if the data came from another kind of screen.
    _data = std::any_cast<Data>(data);
    _tab = _data.currentState;
}

void CurrentOpponentsScreen::arrived() {
    SortedListScreen::arrived();
    // The position is 0 unless renderWithData() has set another, so a new screen begins at the
    // top.
    _scroller.scrollTo({0, _data.scrollPosition});
}

// The pointer leads into the map in _data, which update() and renderWithData() replace. Look it up
// again instead of keeping it.
const JsonReader *CurrentOpponentsScreen::infoOf(const OpponentDetails &opponent) const {
    const auto info = _data.opponentsInfo.find(opponent.id);
    return info == _data.opponentsInfo.end() ? nullptr : &info->second;
}

RowList::Entries CurrentOpponentsScreen::sort(int tab) {
    // The constructor may be called without a profile; the list is then empty until
    // renderWithData() brings one.
    if (!_data.profile)
        return {.count = 0, .drawing = QByteArray(), .fill = {}};
    auto &opponents = _data.profile->opponents;
    // The highest rank first; equal ones by their names, capitals before small letters.
    const auto sortByRank = [&](auto rankOf) {
        std::ranges::stable_sort(opponents, [&](const auto &one, const auto &other) {
            // The ranks are swapped and the names are not, which gives falling ranks but rising
            // names. For ranks 80 and 50 it compares 50 < 80, so the 80 goes first.
            return std::tuple(rankOf(*other), one->name) < std::tuple(rankOf(*one), other->name);
        });
    };
    switch (tab) {
    case ONLINE_STATE:
        sortByRank([this](const OpponentDetails &opponent) {
            const JsonReader *const info = infoOf(opponent);
            // Being online outweighs the time: somebody online comes before anybody offline, and
            // within both groups the greater lastConnection leads. Without info an opponent counts
            // as offline.
            return std::pair(info && info->flag("online"), opponent.lastConnection);
        });
        break;
    case NAME_STATE:
        std::ranges::stable_sort(opponents, [](const auto &one, const auto &other) {
            return one->name.compare(other->name, Qt::CaseInsensitive) < 0;
        });
        break;
    case MUSIC_COMPATIBILITY_STATE:
        sortByRank([this](const OpponentDetails &opponent) {
            const JsonReader *const info = infoOf(opponent);
            return info ? info->int32("musicCompatibility") : 0;
        });
        break;
    }
    // Both handlers copy the list, so a row and a tap on it mean the same opponent even if the
    // vector in the shared profile is sorted again later.
    return {.count = int(opponents.size()),
            .drawing = "ProfileCurrentOpponentItem",
            .fill = [this, opponents](Clip &row, int entry) { showOpponent(row, *opponents[size_t(entry)]); },
            .taps = {{"", [opponents](int entry) {
                          Game::instance().profileController->showProfileFromId(opponents[size_t(entry)]->id);
                      }}}};
}

void CurrentOpponentsScreen::showOpponent(Clip &row, const OpponentDetails &opponent) const {
    writeName(row, "opponentName", opponent.name);
    writeName(row, "location", opponent.location);

    const JsonReader *const info = infoOf(opponent);
    row.child<Clip>("status")->gotoAndStop(info && info->flag("online") ? "online" : "offline");
    auto &meter = *row.child<Clip>("musicCompatibility");
    meter.visible = info != nullptr;
    // Adding 0.5 rounds to the nearest whole number, 72.6 to 73, and the result is capped at 100.
    // Without info the meter is hidden and keeps its old number.
    if (info)
        MusicCompatibilityManager::setCompatibilityNumber(
            std::min(loose::int32(info->real("musicCompatibility") + 0.5), 100), meter, *meter.child<Text>("amount"));
}
