/*
 * Opens interstitial pages by their id and checks that each is left once and in the right
 * direction: by its close button, the back key, a link or by itself. show() opens a page and gives
 * it time to settle; tap() first waits and removes a popup that would catch the finger. Events are
 * emptied whenever they are asked for, so returns() counts since the last question, and tests ask
 * once beforehand where opening the page should not count. The other tests look at what pages say
 * and which buttons they show.
 */
#include "logic/controller/InterstitialController.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/records/Friend.h"
#include "logic/records/OpponentDetails.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IInterstitialScreens.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"
#include "PlayerOnStage.h"
#include "ui/screens/interstitials/makeInterstitial.h"
#include "ui/screens/interstitials/NewReleaseInterstitial.h"
#include "ui/screens/interstitials/PlaylistInterstitialScreen.h"
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"
#include "ui/screens/interstitials/VipInterstitial.h"

#include <gtest/gtest.h>

namespace {

struct InterstitialScreensTest : testing::Test {
    void show(const QString &id, const char *params = "{}") {
        // Only the id is given here; what the page needs beyond that comes from params.
        Interstitial page{.id = id};
        page.params = json(params);
        game.hub->interstitialScreens.showInterstitial(page);
        game.tick(30);
    }
    // There is no server, of which the player is told now and then.
    void tap(const QByteArray &path) {
        game.wait(1000);
        game.screens->removePopup();
        game.tap(path);
    }
    // The page for VIPs looks for both marks, that of a friend and that of a VIP, so a test can
    // add one who must not be named.
    void addFriend(const char *name, bool isVip) {
        const auto challenge = std::make_shared<PvPStatus>();
        challenge->opponentId = challenge->opponentName = name;
        challenge->hasVip = isVip;
        challenge->isOpponentFriendWithUser = true;
        game.hub->session.pvpStatusArray->push_back(challenge);
    }
    bool isHome() const { return game.screens->isPlayScreen(); }
    // How often the player has come home since the last time.
    int returns() { return int(game.events().count("Main Screen")); }

    PlayerOnStage game;
};

} // namespace

TEST_F(InterstitialScreensTest, eachDefinitionHasAPageThatIsLeftOnce) {
    const auto person = std::make_shared<Friend>();
    person->firstName = "Maya";
    game.hub->session.cadenzoFriendsArray->push_back(person);
    for (const Interstitial &definition : InterstitialsDefinition::getInterstitials()) {
        SCOPED_TRACE(definition.id.toStdString());
        show(definition.id);
        game.savePicture("Interstitial-" + definition.id);
        game.wait(6000); // some close by themselves without an answer, others can be closed after a while
        if (!isHome()) {
            // Held on to, so that its button can be clicked again after the page has left the
            // screen.
            const auto page = game.screens->current<Screen>();
            tap("closeButton");
            // A second click on a page already closed, as from a quick finger, must not lead home
            // again.
            page->child("closeButton")->send(Event::CLICK);
        }
        EXPECT_TRUE(isHome());
        // Time for anything still waiting on the page to go off. There must be one return in all,
        // and asking for it empties the events for the next definition.
        game.wait(10'000);
        EXPECT_EQ(returns(), 1);
    }
}

TEST_F(InterstitialScreensTest, aPageThatNobodyHasDrawnIsAnError) {
    // An id without a page throws, so a definition that lacks one is noticed in the test above.
    EXPECT_THROW(makeInterstitial({.id = "popcorn"}), std::logic_error);
}

TEST_F(InterstitialScreensTest, theBackKeyClosesAPageWithItsKey) {
    show("tipShuffle");
    GameStage::press(Qt::Key_Back);
    EXPECT_TRUE(isHome());
    show("buyPlaylist");
    GameStage::press(Qt::Key_Back);
    EXPECT_FALSE(isHome()) << "the offer is still on its way";
}

TEST_F(InterstitialScreensTest, anAdvertisementEndsOnceHoweverItIsLeft) {
    // The test holds the future itself and so decides when the advertisement ends, or that it
    // doesn't.
    struct PlayedAds final : AdManager {
        Future<> showInterstitial() override { return ad; }
        TriggerFuture<> ad;
    };
    const auto play = [this] {
        const auto ads = std::make_shared<PlayedAds>();
        game.hub->adManager = ads;
        show("ad");
        game.events();
        // While the advertisement plays, the player is neither home nor offered a way to close the
        // page.
        EXPECT_FALSE(isHome() || game.find("closeButton")->visible);
        return ads;
    };
    auto ads = play();
    // First way: the advertisement ends by itself.
    ads->ad.complete();
    game.tick();
    EXPECT_EQ(returns(), 1);

    ads = play();
    // Second way: the player taps the page first, and the end that comes afterwards must not count
    // as another return.
    game.tap(*game.screens->current<Screen>());
    ads->ad.complete();
    game.tick();
    EXPECT_EQ(returns(), 1);

    // Third way: the advertisement never ends. The hub keeps it alive, though the result is
    // dropped here. The back key doesn't help even after 5 seconds, but the close button does.
    play();
    game.wait(5000);
    GameStage::press(Qt::Key_Back);
    EXPECT_EQ(returns(), 0) << "it still covers the page";
    tap("closeButton");
    EXPECT_EQ(returns(), 1);
}

TEST_F(InterstitialScreensTest, someSeeAdvertisementsInPlaceOfTips) {
    DeviceFacts &device = DeviceFacts::instance();
    // It takes both to lose the tip: the same manufacturer with another locale sees it, and so
    // does the same locale on another device.
    const std::tuple<const char *, const char *, bool> cases[]{
        {"Android Linux", "en_US", false}, {"Android Linux", "en_GB", true}, {"Desktop", "en_US", true}};
    for (const auto &[manufacturer, locale, seesTip] : cases) {
        device.manufacturer = manufacturer;
        device.locale = QLocale(locale);
        show("tipShuffle");
        // Who sees no tip is home again by now, so the two must differ.
        EXPECT_NE(isHome(), seesTip) << manufacturer << ' ' << locale;
    }
}

TEST_F(InterstitialScreensTest, aPageThatLeadsElsewhereIsLeftOnTheWay) {
    const std::tuple<const char *, const char *, const char *> cases[]{
        {"buyPowerUp", "button", "Open Power Up Shop"},
        {"tipBuyMore", "button", "Open Playlist Shop"},
        {"vip", "button", "Open VIP Shop"},
    };
    for (const auto &[id, button, event] : cases) {
        SCOPED_TRACE(id);
        show(id);
        game.events();
        tap(button);
        // Kept in a variable, because a second call would find the events gone.
        const QStringList events = game.events();
        EXPECT_TRUE(events.contains(event));
        EXPECT_TRUE(events.contains(QString("Interstitial Action ") + id));
        // One step back from the shop is the home screen and not the page, which was left on the
        // way.
        game.screens->showPreviousScreen();
        EXPECT_TRUE(isHome());
    }
}

TEST_F(InterstitialScreensTest, aPageOnAnotherScreenLeadsBackToIt) {
    // Something other than the home screen has to lie below, or closing to it would look like
    // going home.
    game.screens->replaceScreen<Elsewhere>();
    game.hub->interstitialScreens.showStandaloneVipInterstitial();
    tap("closeButton");
    EXPECT_TRUE(game.screens->current<Elsewhere>());
    game.hub->interstitialScreens.showStandaloneVipInterstitial();
    game.events();
    tap("button");
    EXPECT_TRUE(game.events().contains("Upgrade From Interstitial"));
    // After the button the way back ends at home, not on the screen that the page had covered.
    game.screens->showPreviousScreen();
    EXPECT_TRUE(isHome());
}

TEST_F(InterstitialScreensTest, namesTheFriendsWhoAreVips) {
    const std::pair<const char *, const char *> cases[]{
        {"Maya", "Maya is a VIP already"},
        {"Oskar", "Maya and Oskar are VIPs already"},
        {"Jim", "Maya, Oskar and another friend are VIPs already"},
        {"Ruth", "Maya, Oskar and 2 other friends are VIPs already"},
    };
    // A friend but no VIP, so the name must not turn up in any of the texts.
    addFriend("Nobody", false);
    for (const auto &[name, text] : cases) {
        // The friends add up from round to round. Two are named and the others counted: with Ruth
        // there are four, hence "2 other friends".
        addFriend(name, true);
        show("vip");
        EXPECT_EQ(game.said("friendDescription"), text);
    }
}

TEST_F(InterstitialScreensTest, manyStarsLeadToTheStoreAndFewToAQuestion) {
    QStringList opened;
    // Stands in for whatever opens addresses on the device and writes down what it is asked for.
    AddressGate::instance().opener = [&](const QUrl &address) {
        EXPECT_TRUE(isHome()) << "where nothing opens it, the player is told so on a screen that stays";
        opened << address.toString();
    };
    // Taps the stars one after the other; the last one counts. So star2 and then star5 leads to
    // the store, the reverse to the question.
    const auto rate = [&](std::initializer_list<const char *> stars) {
        show("rateAppCustom");
        for (const char *star : stars)
            tap(star);
        game.events();
        tap("button");
        game.tick(20);
    };
    rate({"star2", "star5"});
    EXPECT_TRUE(isHome());
    EXPECT_EQ(opened.size(), 1);
    // Three stars lie between the two: no store and no question, just home.
    rate({"star3"});
    EXPECT_TRUE(isHome());
    EXPECT_EQ(opened.size(), 1);
    rate({"star5", "star2"});
    EXPECT_FALSE(isHome());
    // The panel with the question takes over the two stars that were given.
    EXPECT_EQ(game.find("feedbackPanel")->child<Clip>("star2")->currentLabel(), "full");
    EXPECT_EQ(game.find("feedbackPanel")->child<Clip>("star3")->currentLabel(), "empty");
    tap("feedbackPanel.button");
    EXPECT_TRUE(isHome()) << "nothing was written";
    rate({"star1"});
    game.type(*game.find("feedbackPanel.feedback"), "More popcorn");
    tap("feedbackPanel.button");
    game.savePicture("Interstitial-thanks");
    EXPECT_EQ(game.said("thanks"), "Thank you! That helps us.");
    const JsonReader history = InterstitialManager::instance().getHistory();
    // The page was shown four times, once for each call of rate(), and the five stars of the first
    // round are still remembered.
    EXPECT_EQ(history.int32("askedRateAppCount"), 4);
    EXPECT_TRUE(history.flag("didRateApp"));
}

TEST_F(InterstitialScreensTest, namesAsManyNewFilmsAsFit) {
    // A title of 70 letters doesn't fit. It is passed over, and the shorter ones after it are
    // still taken.
    const QString longTitle(70, 'x');
    EXPECT_EQ(NewReleaseInterstitial::describe({"Tin Heart", longTitle, "Cold Coffee", "The Last Orbit"}),
              "With Tin Heart, Cold Coffee and The Last Orbit");
    // Only one title is left that fits, and then there is no text at all.
    EXPECT_EQ(NewReleaseInterstitial::describe({"Tin Heart", longTitle}), "");
}

TEST_F(InterstitialScreensTest, aSponsorShowsTheLinksThatThereAre) {
    const auto showSponsor = [&](const char *record, bool isOwned) {
        PlaylistInterstitial sponsor(json(record), "12", "Rainy Sunday Classics");
        sponsor.userOwnsPlaylist = isOwned;
        game.hub->interstitialScreens.showPlaylistInterstitial(sponsor);
        game.tick();
    };
    const auto isShown = [&](const char *part) { return game.find(part)->visible; };
    // This sponsor has both links, and the player doesn't own the playlist, so all three buttons
    // are there.
    showSponsor(R"({"ref": "r", "facebookUrl": "u", "facebookPageId": "5", "twitterLogin": "marzipan"})", false);
    game.savePicture("Interstitial-sponsor");
    EXPECT_TRUE(isShown("facebookButton") && isShown("twitterButton") && isShown("buyPlaylistButton"));
    // Two buttons share the row, with Facebook left of the middle. A single one stands at 0, as
    // below.
    EXPECT_LT(game.find("facebookButton")->x, 0);
    game.events();
    tap("buyPlaylistButton");
    EXPECT_EQ(game.events().join(", "), "Open Playlist Info, Playlist Interstitial Buy Playlist");
    // Unlike the pages that are left on the way, this one is still there when the player comes
    // back from the playlist.
    game.screens->showPreviousScreen();
    EXPECT_TRUE(game.screens->current<PlaylistInterstitialScreen>());
    QString opened;
    AddressGate::instance().opener = [&](const QUrl &address) { opened = address.toString(); };
    tap("twitterButton");
    EXPECT_EQ(opened, "https://twitter.com/marzipan");

    // No Facebook in the record and the playlist already owned: each takes away one button.
    showSponsor(R"({"ref": "r", "twitterLogin": "marzipan"})", true);
    EXPECT_FALSE(isShown("facebookButton") || isShown("buyPlaylistButton"));
    EXPECT_EQ(game.find("twitterButton")->x, 0);
    tap("closeButton");
    EXPECT_TRUE(isHome());
}

TEST_F(InterstitialScreensTest, aMessageThatWasSentClosesItsPage) {
    show("thankYou");
    const auto page = game.screens->current<ThankYouInterstitialScreen>();
    page->showSendingMessage();
    // While the message is on its way, the page stays however long it takes.
    game.wait(5000);
    EXPECT_FALSE(isHome());
    page->showSendMessageSuccess();
    game.savePicture("Interstitial-thankYou");
    // Not closed after 900 ms but after 1100: the thanks can be read for about a second.
    game.wait(900);
    EXPECT_FALSE(isHome());
    game.wait(200);
    EXPECT_TRUE(isHome());
}

TEST_F(InterstitialScreensTest, suggestsPlayersOnPages) {
    const auto player = [](const char *record) { return std::make_shared<OpponentDetails>(json(record)); };
    const auto matches = emptyList<OpponentDetails>();
    matches->push_back(player(R"({"id": "1", "name": "Amira K.", "city": "Marseille", "country": "FR", "isVip": true,
        "playlists": [{"id": "1", "playlistName": "Castles in the Fog", "level": 40}]})"));
    matches->push_back(player(R"({"id": "2", "name": "Jim"})"));
    // Set before the page is shown, which takes its players from here.
    game.hub->matchProxy.bestMatchesDetails = matches;
    show("bestMatches");
    game.savePicture("Interstitial-bestMatches");
    EXPECT_EQ(game.said("description"), "Amira K. from Marseille knows these playlists well.");
    // Held as a shared pointer, as it is looked at again after the page has been turned. The dot
    // of the page in sight has full alpha, the others half.
    const NodePtr dots = game.find("dots")->shared_from_this();
    EXPECT_EQ(dots->children()[1]->alpha, 0.5);
    game.drag({500, 300}, {100, 300}, 4);
    game.tick(40);
    game.savePicture("Interstitial-bestMatches2");
    EXPECT_EQ(dots->children()[1]->alpha, 1);
    // Jim's record has neither a city nor playlists, so his page falls back on another sentence.
    EXPECT_TRUE(game.says("Jim has just taken a seat."));
}
