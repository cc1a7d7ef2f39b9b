/*
 * Leads the player from inviting friends to picking a free playlist. The flags of the user decide
 * the stage, and its drawing decides the layout: the code looks for arrows, a group of seats or a
 * bar and handles what it finds. An invitation comes back through onInvited(), which only records
 * and redraws; refresh() then makes the claim. _state goes from Inviting to Loading, and the
 * server's answer turns it to Reached or back to Inviting. It also decides whether the button
 * invites or opens the shop, so changes to it go through show(State).
 */
#include "ui/screens/interstitials/InviteFriendsForPerkInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/managers/AnalyticsConstants.h"
#include "lumosdk/core/Lumo.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "util/whileExists.h"

namespace {

constexpr int SEATS_ON_A_PAGE = 10, PAGES = 3;

void setEnabled(Node &arrow, bool isEnabled) {
    arrow.alpha = isEnabled ? 1 : 0.36;
    setTappable(arrow, isEnabled);
}

} // namespace

// The highest flag is tested first, since a player may carry several: with the flags for 5 and 10
// the result is THIRD, a goal of 25. The stages are static, so the reference that the page keeps
// stays valid.
const InviteFriendsForPerkInterstitial::Stage &InviteFriendsForPerkInterstitial::nextStage() {
    using namespace InterstitialsDefinition;
    static constexpr Stage FIRST{5, "InterstitialInvite5Friends", "INVITE_5_FRIENDS_INTERSTITIAL_TITLE"},
        SECOND{10, "InterstitialInvite10Friends", "INVITE_10_FRIENDS_INTERSTITIAL_TITLE"},
        THIRD{25, "InterstitialInvite25Friends", "INVITE_25_FRIENDS_INTERSTITIAL_TITLE"},
        LAST{50, "InterstitialInviteMoreFriends", "INVITE_MORE_FRIENDS_INTERSTITIAL_TITLE"};
    const auto &flags = Game::instance().getUser()->flags;
    return flags.contains(ALREADY_INVITE_25_FLAG)   ? LAST
           : flags.contains(ALREADY_INVITE_10_FLAG) ? THIRD
           : flags.contains(ALREADY_INVITE_5_FLAG)  ? SECOND
                                                    : FIRST;
}

// _stage has to be ready before _poster and _invited, which read it; the order of the members in
// the class sees to that. The base class must be named for show(), because show(State) hides its
// namesake there.
InviteFriendsForPerkInterstitial::InviteFriendsForPerkInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial)
    , _stage(nextStage())
    , _poster(InterstitialScreen::show(_stage.drawing))
    , _invited(Game::instance(), _stage.goal) {
    fill(*_poster, {{"textInvite", _stage.title, "{goal}", QString::number(_stage.goal)},
                    {hasPages() ? "textFreePLaylist" : "textFreePlaylist", "INVITE_FRIENDS_INTERSTITIAL_DESCRIPTION"},
                    {"textPlaylistChoice", "INVITE_FRIENDS_INTERSTITIAL_GET_ANY_PLAYLIST"},
                    {"loading.text", "INVITE_FRIENDS_INTERSTITIAL_LOADING"},
                    {"priceTag.text", "INVITE_FRIENDS_INTERSTITIAL_PRICETAG_FREE"}});
    fillIconButton(*_poster, "button", "INVITE_FRIENDS_INTERSTITIAL_BUTTON");
    onTap(*_poster, "button", [this] { onButton(); });

    // Some drawings keep the seats in a group, others directly on the poster. Numbers for which
    // the drawing has no seat are skipped, so _seats may be shorter than the goal, or empty.
    const Node *const group = _poster->child("friends");
    for (int i = 1; i <= std::min(_stage.goal, SEATS_ON_A_PAGE); ++i)
        if (Clip *const seat = (group ? group : _poster.get())->child<Clip>("friend" + QByteArray::number(i)))
            _seats.push_back(seat);
    for (size_t i = 0; i < _seats.size(); ++i) {
        Clip &looks = *_seats[i]->child<Clip>("friendPlaceHolder");
        // Frames count from 1, and the looks repeat when they run out: with 4 frames the fifth
        // seat, i = 4, gets frame 1 again.
        looks.gotoAndStop(int(i) % looks.totalFrames() + 1);
        onTap(*_seats[i], {}, [this, i] {
            // Worked out at the tap, as the same seat stands for another friend after a page turn
            // or an invitation. A seat that is taken does nothing.
            if (indexOf(i) >= _invited.ids().size())
                invite();
        });
    }
    if (hasPages()) {
        // Blank until somebody is invited; show() writes the number then.
        write(*_poster, "textFriendsInvited", {});
        onTap(*_poster, {{"arrowBack", [this] { turnTo(_page - 1); }}, {"arrowNext", [this] { turnTo(_page + 1); }}});
        turnTo(0);
    }
    if (_poster->child("fillUpBar"))
        fill(*_poster,
             {{"fillUpBar.labelFriends", "INVITE_FRIENDS_INTERSTITIAL_PROGRESSBAR_LABEL_FRIENDS"},
              {"fillUpBar.labelFreePlaylist", "INVITE_FRIENDS_INTERSTITIAL_PROGRESSBAR_LABEL_FREE_PLAYLIST"}});
    show(State::Inviting);

    const Game &game = Game::instance();
    game.trackerManager->logEvent(AnalyticsConstants::DISPLAY_INTERSTITIAL_EVENT + (' ' + interstitial.id) +
                                  QString::number(_stage.goal));
    InterstitialManager::instance().onDisplayed(interstitial.id);
}

bool InviteFriendsForPerkInterstitial::hasPages() const {
    return _poster->child("arrowNext");
}

// Seats are reused on each page: seat 3 on page 2 stands for friend 23, all counted from 0.
int InviteFriendsForPerkInterstitial::indexOf(size_t seat) const {
    return _page * SEATS_ON_A_PAGE + int(seat);
}

// Adds the goal to the name of the event, so that the four stages can be told apart in the
// statistics.
void InviteFriendsForPerkInterstitial::trackAction(const QJsonObject &properties) const {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::INTERSTITIAL_ACTION_EVENT + (' ' + _interstitial.id) +
                                                  QString::number(_stage.goal),
                                              properties);
}

void InviteFriendsForPerkInterstitial::onButton() {
    _state == State::Reached ? goToShop() : invite();
}

void InviteFriendsForPerkInterstitial::invite() {
    constexpr int MANY = 10;
    // Goals of 25 and 50 are passed on as they are, those of 5 and 10 as -1.
    Game::instance().friendsController->inviteFacebookFriends(
        _invited.names(),
        whileExists(*this, [](auto &page, const FacebookInvitation &invitation) { page.onInvited(invitation); }),
        _stage.goal > MANY ? _stage.goal : -1);
    trackAction();
}

void InviteFriendsForPerkInterstitial::onInvited(const FacebookInvitation &invitation) {
    _invited.add(invitation);
    // Draws the new friends at once but claims nothing, even if the goal is met; that is left to
    // refresh().
    show(State::Inviting);
}

void InviteFriendsForPerkInterstitial::refresh() {
    const auto end = [](auto &page, bool isAllowed) { page.show(isAllowed ? State::Reached : State::Inviting); };
    // The state is tested first, so no second claim starts while one is under way or after one has
    // succeeded. A refusal brings back Inviting, and a later refresh may try again.
    if (_state == State::Inviting && _invited.claimPlaylist(whileExists(*this, end)))
        show(State::Loading);
}

void InviteFriendsForPerkInterstitial::goToShop() const {
    const Game &game = Game::instance();
    game.shopController->showGenreList("interstitialInviteFriends");
    game.trackerManager->logEvent(AnalyticsConstants::CLAIM_FREE_PLAYLIST_EVENT + (' ' + QString::number(_stage.goal)),
                                  {{"count", _invited.ids().size()}});
}

void InviteFriendsForPerkInterstitial::show(State state) {
    const bool isLoading = state == State::Loading;
    _poster->child("loading")->visible = isLoading;
    setTappable(*_poster->child("button"), !isLoading);
    for (const char *part : {"friends", "arrowBack", "arrowNext"})
        if (Node *const view = _poster->child(part))
            view->visible = !isLoading;
    // Without a group to hide, the seats have to be hidden one by one.
    if (!_poster->child("friends"))
        for (Clip *const seat : _seats)
            seat->visible = !isLoading;
    // Compares with the old state, so _state may be set only after this. The button is rebuilt
    // just on entering Reached: the icon goes, and the text takes the full width.
    if (state == State::Reached && _state != State::Reached) {
        const Clip &button = *_poster->child<Clip>("button");
        button.child("icon")->visible = false;
        button.child("textfield")->x = 0;
        button.child("textfield")->setWidth(button.canvas().width());
        fill(*_poster, {{"button.textfield", "INVITE_FRIENDS_INTERSTITIAL_SHOP_BUTTON"}});
    }
    _state = state;
    // Seats and bar are brought up to date when the answer calls show() again.
    if (isLoading)
        return;
    showSeats();
    showBar();
    if (hasPages() && !_invited.ids().isEmpty())
        fill(*_poster, {{"textFriendsInvited", "INVITE_FRIENDS_INTERSTITIAL_NB_FRIENDS_INVITED", "{nbFriends}",
                         QString::number(_invited.ids().size())}});
}

void InviteFriendsForPerkInterstitial::showSeats() {
    constexpr QSizeF PICTURE(72, 72);
    for (size_t i = 0; i < _seats.size(); ++i) {
        const int index = indexOf(i);
        Node &holder = *_seats[i]->child("userPic");
        // Seats are drawn anew on each page turn and invitation; without this, pictures would pile
        // up or stay with the wrong friend.
        holder.removeChildren();
        // With a goal of 25, the last page shows the seats for 20 to 24 and hides the other five.
        _seats[i]->visible = index < _stage.goal;
        // Stops at the goal even if more friends are invited. With 12 invited, the second page
        // fills just its first two seats, for friends 10 and 11.
        if (index >= std::min(_stage.goal, int(_invited.ids().size())))
            continue;
        const auto nobody = Clips::make("MaskedDefaultPicture"); // until the picture comes
        nobody->setWidth(PICTURE.width());
        nobody->setHeight(PICTURE.height());
        holder.add(nobody);
        PictureManager::loadPlayerPicture("f_" + _invited.ids()[index],
                                          Lumo::settings().facebookPicture(_invited.ids()[index]),
                                          intoHolder(*holder.addNew<Node>(), PICTURE));
    }
}

// The page must lie between 0 and PAGES - 1. Nothing here checks it: the arrows keep to it by
// being switched off at either end.
void InviteFriendsForPerkInterstitial::turnTo(int page) {
    _page = page;
    for (int i = 0; i < PAGES; ++i)
        _poster->child<Clip>("pageDot" + QByteArray::number(i + 1))->gotoAndStop(i == page ? 2 : 1);
    setEnabled(*_poster->child("arrowBack"), page > 0);
    setEnabled(*_poster->child("arrowNext"), page < PAGES - 1);
    showSeats();
}

void InviteFriendsForPerkInterstitial::showBar() {
    Clip *const bar = _poster->child<Clip>("fillUpBar");
    if (!bar)
        return;
    const int invited = int(_invited.ids().size());
    // The share of the goal as a frame, rounded down. With 100 frames and a goal of 50, 12 friends
    // give frame 24. The clamp turns 0 friends into frame 1 and 60 friends, which would be 120,
    // into frame 100.
    bar->gotoAndStop(std::clamp(invited * bar->totalFrames() / _stage.goal, 1, bar->totalFrames()));
    write(*bar, "indicator.label", QString::number(invited));
}
