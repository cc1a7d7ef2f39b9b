/*
 * Shows the players found on nearby devices in a panel that opens once there is one, with a row to
 * challenge each. Whoever fills the shared list calls update(), which hands it to the rows and
 * then picks one of three faces: people, a search with moving dots, or nobody. The search counts
 * seconds until it gives up. A player found after that still opens the panel, since update() looks
 * at the list before the state.
 */
#include "ui/screens/home/LocalMatchScreen.h"

#include "clips/Clips.h"
#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/screens/home/nextStep.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

constexpr int SECONDS_OF_SEARCH = 60;

} // namespace

LocalMatchScreen::LocalMatchScreen(PeerList foundPeers)
    : _foundPeers(std::move(foundPeers))
    , _panel(Clips::make("LocalMatchDisplay")) {
    constexpr double ABOVE_THE_ROWS = 120;
    setTitle("LOCAL_MATCH_HEADER");
    fill(*_panel, {{"title", "MULTIPEER_TITLE_EXPLANATION"}});
    fill(_results, {{"searchingTextfield", "BROWSING_LABEL"}, {"tryAgainTextfield", "PLEASE_TRY_AGAIN_LATER"}});
    _results.child("tryAgainTextfield")->visible = false;
    _list->y = ABOVE_THE_ROWS;
    _results.add(_list);
    _panel->x = (UIUtils::DEFAULT_WIDTH - _panel->canvas().width()) / 2 - _panel->canvas().x();
    _panel->y = 20;
    _content->add(_panel);
}

void LocalMatchScreen::update() {
    const auto person = [this](int entry) -> const LumoProfile & { return *(*_foundPeers)[size_t(entry)]; };
    _list->show(
        {.count = int(_foundPeers->size()),
         .drawing = "PvpListElement",
         .fill = [=, this](Clip &row, int entry) { fillRow(static_cast<PvpListElement &>(row), person(entry)); },
         .taps = {{"action",
                   [=](int entry) { Game::instance().pvpController->challengeFromSuggestedPlayer(person(entry)); }}}});
    if (!_foundPeers->empty())
        showPeople();
    else if (_state == State::Searching)
        search();
    else
        showNobody();
}

void LocalMatchScreen::search() {
    constexpr double TICK = 1000;
    // update() may come again during a search, and a second slot would count the seconds twice as
    // fast. A removed slot doesn't count as running; the new one then goes on from the _seconds
    // reached so far.
    if (_search && !_search->isRemoved())
        return;
    _search = _context.every(TICK, [this] {
        constexpr int MOST_DOTS = 3;
        if (++_seconds >= SECONDS_OF_SEARCH)
            return showNobody();
        // The dots go round with the seconds: 1, 2 and 3 give as many dots, 4 gives none, and 5
        // gives one again.
        write(_results, "searchingTextfield",
              TranslationManager::getText("BROWSING_LABEL") + QString(_seconds % (MOST_DOTS + 1), '.'));
    });
}

void LocalMatchScreen::showNobody() {
    stopSearch();
    _state = State::NotFound;
    _panel->child<Clip>("flavorImage")->gotoAndStop("nobody");
    fill(_results, {{"searchingTextfield", "MULTIPEER_NO_USER_FOUND"}});
    _results.child("tryAgainTextfield")->visible = true;
}

void LocalMatchScreen::showPeople() {
    const size_t count = _foundPeers->size();
    // The opening is played on the change to Found. For people who come later, just the count and
    // the height follow.
    if (_state != State::Found) {
        stopSearch();
        _state = State::Found;
        _panel->child<Clip>("flavorImage")->gotoAndStop("searching");
        _results.child("tryAgainTextfield")->visible = false;
        _panel->play();
    }
    fill(_results, {{"searchingTextfield", count == 1 ? "MULTIPEER_FOUND_PERSON" : "MULTIPEER_FOUND_PEOPLE", "{nb}",
                     QString::number(count)}});
    if (_opening)
        _opening->remove();
    // Set before the direct call below, because fitPanel() removes _opening once the panel is at
    // its last frame. When the panel is open already, that call fits the new rows and ends the
    // slot at once.
    _opening = _context.frame([this] { fitPanel(); });
    fitPanel();
}

void LocalMatchScreen::stopSearch() {
    if (_search)
        _search->remove();
}

// Its height goes from the one that is drawn to that of the rows while it opens.
void LocalMatchScreen::fitPanel() {
    constexpr double WITHOUT_ROWS = 265 + 10;
    const int last = _panel->totalFrames();
    // opened runs from 0 on frame 1 to 1 on the last frame. With 11 frames, a drawn height of 400
    // and rows of 200, frame 6 gives 0.5 and a height of 400 + (275 + 200 - 400) * 0.5 = 437.5.
    const double drawn = _panel->canvas().height(), opened = double(_panel->currentFrame() - 1) / (last - 1);
    const double height = drawn + (WITHOUT_ROWS + _list->box().height() - drawn) * opened;
    for (const char *const part : {"background", "backgroundMask"})
        _panel->child(part)->setHeight(height);
    if (_panel->currentFrame() < last)
        return;
    _opening->remove();
    descendant<Clip>(*_panel, "flavorImage.animation")->stop();
}

void LocalMatchScreen::fillRow(PvpListElement &row, const LumoProfile &person) const {
    const auto challenge = Game::instance().pvpController->getPvpStatus(person.id());
    const auto step = challenge ? nextStep(*challenge) : PvpListElement::FB_CHALLENGE_STATE;
    // Comes before writeNextStep(), which chooses the caption by the state of the cell.
    row.updateState(step);
    writeNextStep(row);
    row.gotoAndStop("nearby");
    // Nudging isn't offered in this list, so its button is hidden like those of waiting and
    // finished games.
    row.child("action")->visible = step == PvpListElement::FB_CHALLENGE_STATE ||
                                   step == PvpListElement::CHALLENGE_STATE || step == PvpListElement::PLAY_STATE;
    writeName(row, "upperTextfield", person.userName());
    fill(row, {{"lowerTextfield", "INVITE_ME_LABEL"},
               {"waitingTextfield", step == PvpListElement::GAME_OVER_STATE ? "GAME_OVER_BTN" : "THEIR_TURN_LABEL"}});
    PlayerPicture::of(person).showIn(*row.child<Clip>("friendsPicture"));
    row.child<Clip>("status")->gotoAndStop(1);
}
