/*
 * Collects ticked friends in `_selected` and sends the invitations in batches, one after the
 * other. Taps on rows and on the auto-select key change only that list, and the rows are drawn
 * from it. While `_batches` holds a value, sending is under way and invite() does nothing. Each
 * answer asks for the next batch; when none is left, the outcome goes to the callback and the
 * screen goes back.
 */
#include "ui/screens/friends/InviteFacebookFriendsListScreen.h"

#include "clips/Clips.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "platform/data/Random.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/setWaiting.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

#include <algorithm>

InviteFacebookFriendsListScreen::InviteFacebookFriendsListScreen(const QStringList &filterOut,
                                                                 OnInvited onFriendsInvited, int autoSelect)
    : FriendsPage("FBHeader", Game::instance().friendsController->getInvitableFriends(filterOut), "FBListCheckmarkItem")
    , _onFriendsInvited(std::move(onFriendsInvited))
    , _autoSelect(autoSelect)
    , _footer(Clips::make("FBInviteFooter")) {
    setTitle("FB_FRIENDS_HEADER");
    // The default of -1 and a 0 both give frame 1, and 1 or more gives frame 2.
    _footer->gotoAndStop(autoSelect > 0 ? 2 : 1);
    fill(*_footer,
         {{"autoSelect.text", "INVITE_FRIENDS_LIST_SCREEN_AUTO_SELECT", "{nbFriends}", QString::number(autoSelect)}});
    const Clip &offer = *_footer->child<Clip>("autoSelect"); // in one line or two
    Text &words = *offer.child<Text>("text");
    // Half of the free height goes above the words: a field 60 high with 24 of text starts at 18.
    // The text must be filled in before, as its height depends on its line breaks.
    words.y = (offer.canvas().height() - words.textHeight()) / 2;
    fillIconButton(*_footer, "inviteButton", "INVITE_FRIENDS_LIST_SCREEN_BUTTON");
    onTap(*_footer, {{"autoSelect", [this] { toggleAutoSelect(); }}, {"inviteButton", [this] { invite(); }}});
    _footer->scaleX = _footer->scaleY = UIUtils::widthRatio();
    // The footer is scaled, so its height counts in stage units: 100 high at a ratio of 1.5 on a
    // stage of 1200 gives 1050, and its lower edge meets that of the stage.
    _footer->y = UIUtils::stageHeight() - _footer->canvas().height() * UIUtils::widthRatio();
    add(_footer);
    placeList(_header->canvas().height(), _footer->canvas().height());
    showAll();
}

void InviteFacebookFriendsListScreen::refresh() {
    // Without this a value left from an earlier sending would make invite() return at once.
    _batches.reset();
    showWaiting(false);
}

void InviteFacebookFriendsListScreen::fillFriend(FBListItem &row, const Friend &person) const {
    // Compares addresses, not ids: another object for the same person would not count as ticked.
    const bool isSelected =
        std::ranges::any_of(_selected, [&](const auto &selected) { return selected.get() == &person; });
    row.gotoAndStop(isSelected ? 2 : 1);
    row.convertToFriendState();
    row.child("text")->visible = false;
    writeName(row, "friendsName", person);
    PlayerPicture::atFacebook(person).showIn(*row.child<Clip>("friendsPicture"));
}

void InviteFacebookFriendsListScreen::choose(const std::shared_ptr<Friend> &person) {
    // The erasure is the untick. Only when it has removed nothing was the friend not ticked, and
    // is added.
    if (std::erase(_selected, person) == 0)
        _selected.push_back(person);
    _list->refresh();
}

// A second tap takes back what the first one has ticked, and nothing else.
void InviteFacebookFriendsListScreen::toggleAutoSelect() {
    // The inner function keeps a reference to the list, so that list must outlive it and stay
    // unchanged while the other one is thinned out.
    const auto isIn = [](const auto &people) {
        return [&people](const auto &person) { return std::ranges::count(people, person) > 0; };
    };
    _footer->child<Clip>("autoSelect")->gotoAndStop(_autoSelected.empty() ? 2 : 1);
    if (_autoSelected.empty()) {
        auto others = *_friends;
        std::erase_if(others, isIn(_selected));
        others = Random::shuffleArray(std::move(others));
        // Ticks by hand count too: with 10 to reach and 4 ticked, 6 are added. With 12 ticked the
        // difference is held at 0, since -2 would turn into a huge size_t below.
        const int missing = std::max(_autoSelect - int(_selected.size()), 0);
        others.resize(std::min(others.size(), size_t(missing)));
        // Has to come before the move in the next line, which takes the people out of `others`.
        _selected.insert(_selected.end(), others.begin(), others.end());
        _autoSelected = std::move(others);
    } else {
        std::erase_if(_selected, isIn(_autoSelected));
        _autoSelected.clear();
    }
    showAll();
}

void InviteFacebookFriendsListScreen::invite() {
    if (_batches || _selected.empty())
        return;
    _batches.emplace(_selected);
    showWaiting(true);
    inviteNext();
}

void InviteFacebookFriendsListScreen::showWaiting(bool isWaiting) {
    Node &button = *_footer->child("inviteButton");
    for (const char *const part : {"icon", "textfield"})
        button.child(part)->visible = !isWaiting;
    setWaiting(button, isWaiting);
}

// Ends when the player leaves in between.
void InviteFacebookFriendsListScreen::inviteNext() {
    // No ids mean that all batches are through. If next() yields ids three times, three requests
    // go out in turn, and the fourth call falls through to the outcome.
    if (const QStringList ids = _batches->next(); !ids.isEmpty())
        return Game::instance().shareController->inviteFriendsFromFacebook(
            ids, _context.guard([this](const QJsonObject &answer) {
                _batches->take(answer);
                inviteNext();
            }));
    if (_onFriendsInvited)
        _onFriendsInvited(_batches->outcome());
    goBack();
}
