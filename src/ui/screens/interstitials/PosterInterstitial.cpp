/*
 * Builds simple pages from a static table whose rows name a drawing, its translated labels, an
 * optional layout step and an optional tap action. The constructor finds the row by the
 * interstitial's id, shows the drawing and fills the labels; then the layout step can measure the
 * real words, and the buttons get the action last. Actions differ in how the page ends: some
 * finish it at once, some wait until the player returns from another app, and others leave that to
 * the screen or dialog they open. Each of them ends by tracking the action.
 */
#include "ui/screens/interstitials/PosterInterstitial.h"

#include "clips/Clips.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/ofStore.h"
#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeCapabilities.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/popups/goPremium.h"
#include "ui/screens/interstitials/openFacebookPage.h"

#include <stdexcept>

// Rows are filled by position, so the order of the fields matters. A row that needs a late field
// must spell out those before it: "inviteFriends" passes nullptr and {"button"} just to reach
// isNoted.
struct PosterInterstitial::Poster {
    const char *id, *drawing;
    std::vector<Label> labels;
    // Null means that the filled labels need no further layout.
    void (PosterInterstitial::*arrange)() = nullptr;
    // Null marks a tip without an action; the constructor then turns off taps for the whole
    // drawing.
    void (PosterInterstitial::*act)() = nullptr;
    // Children that all run the same act. The "twitter" row lists two, so a tap on the tweet's
    // text sends it just like the button does.
    std::vector<QByteArray> buttons = {"button"};
    bool isNoted = false; // when it was shown, for its condition
};

// The result refers to an element of the static table, so it stays valid after the call and the
// constructor need not copy the row.
const PosterInterstitial::Poster &PosterInterstitial::find(const QString &id) {
    using P = PosterInterstitial;
    static const std::vector<Poster> ALL{
        {"buyPowerUp",
         "InterstitialBuyPowerup",
         {{"title", "GET_MORE_POWER_UPS_TITLE"},
          {"description", "GET_MORE_POWER_UPS_DESCRIPTION"},
          {"button.textfield", "BUY_TEXT"}},
         &P::placeBelowTitle,
         &P::buyPowerUps},
        {"premium",
         "InterstitialUpgradeToPaidVersion",
         {{"title", "PLUS_VERSION_INTERSTITIAL_TITLE"}, {"button.textfield", "PLUS_VERSION_INTERSTITIAL_BUTTON"}},
         &P::showPremiumEdition,
         &P::buyPremiumEdition},

        {"twitter",
         "InterstitialTwitter",
         {{"title", "TWITTER_INTERSTITIAL_TITLE"}, {"followButton.textfield", "TWITTER_INTERSTITIAL_BUTTON"}},
         &P::showTweet,
         &P::tweet,
         {"followButton", "description"},
         true},
        {"followus",
         "InterstitialFollowUs2",
         {{"title", "FOLLOW_US_MOBILE_INTERSTITIAL_HEADER", "{twitterAccount}", GameConstants::TWITTER_ACCOUNT},
          {"description", "FOLLOW_US_INTERSTITIAL_DESCRIPTION"}},
         &P::growUpwards,
         &P::followUs,
         {"followButton"},
         true},
        {"likeus",
         "InterstitialLikeUs3",
         {{"title", "LIKE_US_MOBILE_INTERSTITIAL_TITLE"}, {"description", "LIKE_US_INTERSTITIAL_DESCRIPTION_LABEL"}},
         &P::placeBelowTitle,
         &P::likeUs,
         {"likeUsButton"},
         true},
        {"connectFacebook",
         "InterstitialFacebook",
         {{"connectTextfield", "FACEBOOK_INTERSTITIAL_TITLE"}, {"description", "FACEBOOK_INTERSTITIAL_DESCRIPTION"}},
         &P::placeBelowTitle,
         &P::connectFacebook},
        {"inviteFriends",
         "InterstitialInviteFriends",
         {{"title", "INVITE_FRIEND_TITLE_INTERSTITIAL"}, {"button.textfield", "INVITE_FRIEND_BUTTON"}},
         nullptr,
         &P::inviteFriend,
         {"button"},
         true},
        {"facebookFriends2xCoins",
         "InterstitialCoinX2WithFriends",
         {{"title1", "X2_COIN_INTERSTITIAL_TITLE1"},
          {"title2", "X2_COIN_INTERSTITIAL_TITLE2"},
          {"description", "X2_COIN_INTERSTITIAL_DESCRIPTION"},
          {"button.textfield", "X2_COIN_INTERSTITIAL_BUTTON"}},
         &P::lineUpFacebookLabel,
         &P::inviteFacebookFriends,
         {"button"},
         true},

        {"tipUnlockClip", "InterstitialTipStars", {{"title", "TIP_ONE_TITLE"}}, &P::fitTip},
        {"tipStreakForStars", "InterstitialTipStreak", {{"title", "TIP_TWO_TITLE"}}, &P::fitTip},
        {"tipRemoveTwo",
         "InterstitialTipRemove",
         {{"title", "TIP_THREE_TITLE"}, {"remove.button.textfield", "DELETE_TITLE"}},
         &P::fitTip},
        {"tipShuffle",
         "InterstitialTipShuffle",
         {{"title", "TIP_FOUR_TITLE"}, {"shuffle.button.textfield", "SHUFFLE_PLAYLIST"}}},
        {"tipBuyMore",
         "InterstitialTipShop",
         {{"title", "TIP_FIVE_TITLE"}, {"button.textfield", "SHOP_BTN"}},
         &P::lineUpShopLabel,
         &P::buyPlaylists},
        {"tipColorCodedAnswer",
         "InterstitialTipCategory",
         {{"title", "TIP_SIX_TITLE"},
          {"movie.textfield", "MOVIE_LABEL"},
          {"actor.textfield", "ACTOR_LABEL"},
          {"director.textfield", "DIRECTOR_LABEL"}}},
    };
    const auto found = std::ranges::find(ALL, id, &Poster::id);
    // makeInterstitial() sends each id without a class of its own here, so a misspelt or new id
    // ends in this exception, which names both places where it could be added.
    if (found == ALL.end())
        throw std::logic_error("The page \"" + id.toStdString() +
                               "\" has neither a row in PosterInterstitial.cpp nor a class in makeInterstitial.cpp");
    return *found;
}

PosterInterstitial::PosterInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial) {
    const Poster &poster = find(interstitial.id);
    _poster = show(poster.drawing);
    // Labels go in before the layout step, because steps such as placeBelowTitle() measure the
    // text that is now in the fields.
    for (const Label &label : poster.labels)
        fill(*_poster, {label});
    if (poster.arrange)
        (this->*poster.arrange)();
    // The lambda copies the member pointer and calls it on this page, so one loop serves each row
    // and each of its buttons.
    if (poster.act)
        for (const QByteArray &button : poster.buttons)
            onTap(*_poster, button, [this, act = poster.act] { (this->*act)(); });
    else
        setTappable(*_poster, false); // the buttons that a tip shows are pictures
    // Only rows with isNoted report their display, and they do so once per page built.
    if (poster.isNoted)
        InterstitialManager::instance().onDisplayed(interstitial.id);
}

void PosterInterstitial::placeBelowTitle() {
    constexpr double GAP = 20;
    // The "connectFacebook" drawing has no child "title"; its heading is called
    // "connectTextfield".
    const Text *const title = _poster->child<Text>(_poster->child("title") ? "title" : "connectTextfield");
    Node &description = *_poster->child("description");
    // The description only ever moves down. With a title at y 100 and text 90 high, the limit is
    // 100 + 90 + 20 = 210: a description drawn at 180 moves to 210, one drawn at 230 stays.
    description.y = std::max(description.y, title->y + title->textHeight() + GAP);
}

// Makes room for a long description by extending it towards the top, so its lower edge stays where
// it was drawn.
void PosterInterstitial::growUpwards() {
    constexpr int DRAWN_LINES = 2;
    constexpr double ROOM = 10;
    Text &description = *_poster->child<Text>("description");
    FontManager::setFormatedText(&description, description.text()); // at full size again
    // Up to two lines fit the drawing as it is, so nothing moves.
    if (description.lineCount() <= DRAWN_LINES)
        return;
    // For text 120 high in a field of 80, this is 120 - 80 + 10 = 50. The field becomes 130 high
    // and starts 50 higher, and the title rises by the same 50, which keeps their distance.
    const double more = description.textHeight() - description.height() + ROOM;
    description.setHeight(description.height() + more);
    description.y -= more;
    _poster->child("title")->y -= more;
}

// A long title gets wider before it gets smaller.
void PosterInterstitial::fitTip() {
    constexpr double WIDTH = 545, LEFT = -275;
    Text &title = *_poster->child<Text>("title");
    // Sets the text anew before measuring, so that the check below judges the full font size and
    // not one already reduced to fit.
    FontManager::setFormatedText(&title, title.text());
    // A title that fits keeps the width and position of its drawing.
    if (title.textHeight() <= title.height())
        return;
    // Width and left edge change together: the field now reaches from -275 to 270. Only what is
    // still too high after the new line breaks gets a smaller font.
    title.setWidth(WIDTH);
    title.x = LEFT;
    reduceFontSizeIfHeightTooBig(title);
}

void PosterInterstitial::lineUpShopLabel() {
    const auto &button = *_poster->child<Clip>("button");
    lineUp({button.child("textfield"), button.child("triangle")}, 5, button.canvas().width() / 2);
}

void PosterInterstitial::lineUpFacebookLabel() {
    constexpr double GAP = 10;
    const Node &button = *_poster->child("button");
    const Text &label = *button.child<Text>("textfield");
    Node &icon = *button.child("facebookIcon");
    // Puts the icon 10 left of the visible words, not of the field, taking the words as centred.
    // With the label at 50, 220 wide, and words 120 wide, they start at 50 + 50 = 100; an icon 30
    // wide then goes to 100 - 40 = 60.
    icon.x = label.x + (label.width() - label.textWidth()) / 2 - (icon.width() + GAP);
}

void PosterInterstitial::showTweet() {
    // Kept in the field so that tweet() sends the very text shown here, without asking for it a
    // second time.
    _tweet = Game::instance().shareController->getShareInfoTwitterMessage();
    write(*_poster, "description", _tweet);
}

void PosterInterstitial::showPremiumEdition() {
    constexpr double GAP = 10;
    // The price comes from the interstitial's parameters, not from a translation, so it can't be a
    // label in the table.
    write(*_poster, "price",
          _interstitial.params.text(DeviceFacts::instance().isAndroid() ? "googlePlayPrice" : "itunesPrice"));
    const QString games = QString::number(GameConstants::instance().maxDisplayedChallengesPremium);
    // Two translations are joined into one field, one per line, which a single label of the table
    // can't express.
    write(*_poster, "description",
          TranslationManager::getText("VIP_FEATURE_TOTALLY_AD_FREE") + '\n' +
              replaceFirst(TranslationManager::getText("VIP_FEATURE_MORE_GAMES"), "{count}", games));
    Text &title = *_poster->child<Text>("title");
    // A title of several lines is placed from its lower edge: with the description at 300 and a
    // text height of 80, it moves to 300 - 80 - 10 = 210. A single line stays as drawn.
    if (title.lineCount() > 1)
        title.y = _poster->child("description")->y - title.textHeight() - GAP;
}

void PosterInterstitial::buyPowerUps() {
    finish(true);
    Game::instance().shopController->showShopScreen();
    trackAction();
}

void PosterInterstitial::finishOnReturn() {
    // Listens for one activation only, so later returns to the app don't finish the page again.
    _context.addOnce(ApplicationEvents::instance().activated, [this] { finish(); });
}

void PosterInterstitial::tweet() {
    // Registered before the other app is called, so that the player's return can't come before the
    // listener. followUs() and likeUs() keep the same order.
    finishOnReturn();
    NativeCapabilities::instance().sendMsgWithTwitter(_tweet);
    Game::instance().trackerManager->logEvent(AnalyticsConstants::INVITE_FRIEND_TWEET_EVENT);
    trackAction();
}

void PosterInterstitial::followUs() {
    finishOnReturn();
    NativeCapabilities::instance().redirectToTwitterAccount(GameConstants::TWITTER_ACCOUNT);
    trackAction();
}

void PosterInterstitial::likeUs() {
    finishOnReturn();
    openFacebookPage(GameConstants::FB_PAGE_ID);
    trackAction();
}

void PosterInterstitial::connectFacebook() {
    // Returns to the menu before the pairing starts, so the page has been left by then and
    // finish() isn't called here.
    Game::instance().goBackToMenu();
    Game::instance().facebookController->pairWithFacebook();
    trackAction();
}

void PosterInterstitial::inviteFriend() {
    // Only opens the dialog; nothing here finishes the page.
    Game::instance().shareController->showInviteFriendPopUp();
    trackAction();
}

void PosterInterstitial::inviteFacebookFriends() {
    Game::instance().shareController->inviteFriendsFromFacebook({}, {});
    trackAction();
}

void PosterInterstitial::buyPlaylists() {
    // The page finishes before the shop opens, the same order as in buyPowerUps().
    finish(true);
    Game::instance().shopController->showGenreList("ShopTip");
    trackAction();
}

void PosterInterstitial::buyPremiumEdition() {
    // One link serves two stores, since Amazon gets the Google one. Where there is no store, the
    // link is empty.
    const QString google = _interstitial.params.text("googlePlayLink");
    openPremiumStore(
        ofStore({.apple = _interstitial.params.text("itunesLink"), .google = google, .amazon = google, .none = {}}));
    trackAction();
}
