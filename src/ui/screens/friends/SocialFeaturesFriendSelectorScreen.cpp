/*
 * Turns the friends list into a chooser: a tap hands the friend to one callback, and going back
 * calls another. Either may be empty. A choice does not close the screen by itself; that is left
 * to whoever receives it.
 */
#include "ui/screens/friends/SocialFeaturesFriendSelectorScreen.h"

#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/writeName.h"

SocialFeaturesFriendSelectorScreen::SocialFeaturesFriendSelectorScreen(FriendList friends, FriendCallback onSelected,
                                                                       Callback onClosed)
    : FriendsListScreen(std::move(friends))
    , _onSelected(std::move(onSelected))
    , _onClosed(std::move(onClosed)) {}

void SocialFeaturesFriendSelectorScreen::fillFriend(FBListItem &row, const Friend &person) const {
    row.gotoAndStop(1);
    row.convertToFriendState();
    showStubs(row);
    setTappable(row, true);
    row.child("arrow")->visible = true;
    writeName(row, "friendsName", person);
    PlayerPicture::atFacebook(person).showIn(*row.child<Clip>("friendsPicture"));

    // Below the name, since the arrow stands beside it.
    const auto time = timeOf(person);
    // Visibility and the height of the name are set with or without a time, so a row that is
    // filled again keeps nothing from the friend before.
    Text &line = *row.child<Text>("text");
    line.visible = time.has_value();
    row.child("friendsName")->y = time ? NAME_ABOVE_STATUS : NAME_ALONE;
    if (!time)
        return;
    write(row, "text", time->text);
    line.setColor(time->color);
}

void SocialFeaturesFriendSelectorScreen::choose(const std::shared_ptr<Friend> &person) {
    if (_onSelected)
        _onSelected(person);
}

// The callback runs last, from a local copy, because the member may be gone once the base has gone
// back.
void SocialFeaturesFriendSelectorScreen::goBack() {
    const Callback onClosed = _onClosed; // the screen goes
    FriendsListScreen::goBack();
    if (onClosed)
        onClosed();
}
