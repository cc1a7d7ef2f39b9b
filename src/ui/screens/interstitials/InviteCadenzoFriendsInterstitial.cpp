/*
 * Shows up to four of the friends from the session and invites all of them through Facebook with
 * one button. The constructor fills the poster, and invite() sends the ids and waits for the
 * answer. A sent request ends the page, while a cancelled one leads to askWhomToInvite(), where
 * the player may choose the friends or give up.
 */
#include "ui/screens/interstitials/InviteCadenzoFriendsInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/records/Friend.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/fillIconButton.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/writeName.h"

InviteCadenzoFriendsInterstitial::InviteCadenzoFriendsInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial)
    , _friends(Game::instance().session.cadenzoFriendsArray)
    , _poster(show("InterstitialInviteCadenzoFriends")) {
    fill(*_poster, {{"title", "INVITE_CADENZO_FRIEND_INTERSTITIAL_HEADER"}});
    fillIconButton(*_poster, "button",
                   _friends->size() == 1 ? "INVITE_FRIEND_INTERSTITIAL_BUTTON" : "INVITE_TOOLTIP_TITLE");
    onTap(*_poster, "button", [this] { invite(); });
    showFriends();
    InterstitialManager::instance().onDisplayed(interstitial.id);
}

void InviteCadenzoFriendsInterstitial::showFriends() {
    constexpr int MOST = 4;
    constexpr double FACEBOOK_PROFILE_PICTURE_SIZE = 70, HEIGHT = 100, TOP_OF_FOUR = 52.45;
    Node &panel = *_poster->child("friendsPanel");
    const int all = int(_friends->size()), shown = std::min(all, MOST);
    // The gap is what four pictures leave free, shared among five spaces, and it stays the same
    // for fewer friends. In a panel 400 wide it is (400 - 280) / 5 = 24. Two friends then start at
    // (400 - 140 - 24) / 2 = 118, the second stands at 212, and 118 remain on the right.
    const double gap = (panel.width() - MOST * FACEBOOK_PROFILE_PICTURE_SIZE) / (MOST + 1);
    const double y = all < MOST ? (panel.height() - HEIGHT) / 2 : TOP_OF_FOUR;
    double x = (panel.width() - shown * FACEBOOK_PROFILE_PICTURE_SIZE - (shown - 1) * gap) / 2;
    panel.child("moreFriendsText")->visible = all > MOST;
    // Seven friends give 3 here. With four or fewer the number is zero or negative, which is why
    // the text is hidden then.
    fill(panel,
         {{"moreFriendsText", "INVITE_FRIENDS_AND_MORE_FRIENDS", "{nbOtherFriends}", QString::number(all - MOST)}});
    for (int i = 0; i < shown; ++i) {
        const Friend &person = *(*_friends)[size_t(i)];
        const auto profile = Clips::make("FacebookPictureProfile");
        profile->x = x;
        profile->y = y;
        x += FACEBOOK_PROFILE_PICTURE_SIZE + gap;
        panel.add(profile);
        writeName(*profile, "friendName", person);
        PlayerPicture::of(person).showIn(*profile);
    }
}

void InviteCadenzoFriendsInterstitial::invite() {
    constexpr double MOMENT = 200;
    QStringList ids;
    // Everyone is invited, also those beyond the four on the panel.
    for (const auto &person : *_friends)
        ids << person->facebookId;
    Game::instance().shareController->inviteFriendsFromFacebook(ids, _context.guard([this](const QJsonObject &answer) {
        // An answer with neither of the two keys changes nothing, and the button can be tapped
        // again.
        if (answer.contains("params")) {
            trackAction({{"requestToCadenzoFriends", "sent"}});
            finish();
        } else if (answer.contains("cancel")) {
            _context.after(MOMENT, [this] { askWhomToInvite(); });
        }
    }));
}

void InviteCadenzoFriendsInterstitial::askWhomToInvite() {
    const auto answer = [this](const char *choice) { trackAction({{"clickOnChooseWhoToInvite", choice}}); };
    Game::instance().currentScreen.showTwoButtonPopup(
        {.title = TranslationManager::getText("INVITE_TOOLTIP_TITLE"),
         .text = TranslationManager::getText("CHOOSE_WHO_INVITE_POPUP_DESCRIPTION"),
         .onYes = _context.guard([answer] {
             // No ids and no callback: the page hears nothing of this second invitation and stays
             // open, whereas "no" finishes it.
             Game::instance().shareController->inviteFriendsFromFacebook({}, {});
             answer("yes");
         }),
         .onNo = _context.guard([this, answer] {
             finish();
             answer("no");
         })});
}
