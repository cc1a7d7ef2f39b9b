/*
 * Checks how ScreenManager moves between screens and what it does with popups, the banner and
 * notifications on the way. The fixture builds a Game whose tracker and ad services are one Notes
 * object, so events, banner calls and popup answers land in a single list in the order they came.
 * heard() returns that list and empties it, so each check covers what happened since the one
 * before. The title in the header tells which page is on top.
 */
#include "ui/screenManager/ScreenManager.h"

#include "logic/Game.h"
#include "logic/managers/platformBridges.h"
#include "logic/Settings.h"
#include "lumosdk/core/Lumo.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "ui/fill.h"
#include "ui/screens/PageScreen.h"
#include "ui/screens/SelectLocaleScreen.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>

namespace {

class Page : public PageScreen {
public:
    explicit Page(const QString &title = {}, Kind kind = Kind::Other, Callback onShown = {})
        : _kind(kind)
        , _onShown(std::move(onShown)) {
        rename(title);
    }
    // Stores the title while writing it, so getData() returns what the header shows.
    void rename(const QString &title) { write(*_header, "headerText", _title = title); }
    Kind kind() const override { return _kind; }

protected:
    // Runs a test's callback while the screen is being refreshed, which lets a test change screens
    // or open a popup in the middle of showing one.
    void refresh() override {
        if (_onShown)
            _onShown();
    }
    QString _title;

private:
    const Kind _kind;
    const Callback _onShown;
};

struct CrowdedPage final : Page {
    bool hasRoomForNotifications() const override { return false; }
};

// Once another screen is stacked over it, this one is destroyed and waits as data. On the way back
// a new object gets that data, and the added word tells it from a screen that stayed alive.
// getData() has to return a QString, since any_cast throws on another type.
class RecordedPage final : public Page, public UnstackableScreen {
public:
    std::any getData() const override { return _title; }
    ScreenClass getClass() const override { return newScreen<RecordedPage>; }
    void renderWithData(const std::any &data) override { rename(std::any_cast<QString>(data) + " again"); }
};

struct Notes final : ITrackerManager, AdManager {
    void logEvent(const QString &name, const QJsonObject &) override { lines << name; }
    void showBanner() override { lines << "banner"; }
    void hideBanner() override { lines << "no banner"; }
    QStringList lines;
};

struct ScreenManagerTest : testing::Test {
    // The members exist before this body runs, so screens and notes are ready here. The notes have
    // to be in services before Game is made with them.
    ScreenManagerTest() {
        UIUtils::setStage(game.stage.root, game.stage.size());
        Settings::instance().set("CHECK_VERSION_URL", "http://127.0.0.1:1/version/");
        Services services;
        Lumo::config({"Trivella", "free_dev", "1", ""}, platformBridges(services));
        services.trackerManager = notes;
        services.adManager = notes;
        game.world.add<Game>(screens, services, "1").session.user = std::make_shared<GameUser>();
    }
    Callback note(const QString &line) {
        return [this, line] { notes->lines << line; };
    }
    QString heard() { return std::exchange(notes->lines, {}).join(", "); }
    QString title() const { return dynamic_cast<Text *>(game.find("headerText"))->text(); }
    QString back() {
        // A tap soon after a change of screens is ignored, so time has to pass first.
        game.wait(1000);
        game.tap("backButton");
        game.tick();
        return title();
    }
    TwoButtonPopup question(const QString &title) {
        return {.title = title,
                .text = {},
                .onYes = note("yes"),
                .onNo = note("no"),
                .onDropped = note(title + " dropped")};
    }

    GameStage game;
    std::shared_ptr<Notes> notes = std::make_shared<Notes>();
    std::shared_ptr<ScreenManager> screens = ScreenManager::create(*game.stage.root);
};

} // namespace

TEST_F(ScreenManagerTest, backLeadsOverLiveScreensAndRecordsToTheHomeList) {
    screens->replaceScreen<Page>("home", Screen::Kind::Home);
    // Held weakly, so that the test doesn't keep the screen alive itself.
    const std::weak_ptr<Page> chat = screens->stackScreen<Page>("chat", Screen::Kind::Chat);
    const std::weak_ptr<RecordedPage> playlist = screens->stackScreen<RecordedPage>();
    screens->forward(&Page::rename, "playlist");
    screens->stackScreen<Page>("shop");
    // Takes the place of shop, so the way back leads straight to the playlist.
    screens->replaceScreen<Page>("shop 2");
    EXPECT_TRUE(playlist.expired()) << "only its data wait";
    EXPECT_EQ(back(), "playlist again");
    EXPECT_EQ(back(), "chat");
    EXPECT_EQ(screens->current<Page>(), chat.lock());
    EXPECT_TRUE(screens->isChatScreen());
    EXPECT_EQ(heard(), "");
    EXPECT_EQ(back(), "home");
    EXPECT_TRUE(heard().contains("Main Screen")) << "it is refreshed";
    EXPECT_TRUE(chat.expired());
    // Without a popup this does nothing, and the home list has nowhere to go back to.
    screens->removePopup();
    EXPECT_EQ(back(), "home");
}

TEST_F(ScreenManagerTest, theSecondOfTwoQuickTapsDoesNothingOnTheNextScreen) {
    for (const char *name : {"first", "second", "third"})
        screens->stackScreen<Page>(name);
    EXPECT_EQ(back(), "second");
    game.tap("backButton");
    game.tick();
    EXPECT_EQ(title(), "second");
    EXPECT_EQ(back(), "first");
}

TEST_F(ScreenManagerTest, theFirstTapOnAPopupDecides) {
    screens->stackScreen<Page>("below");
    TwoButtonPopup first = question("first");
    first.onYes = [this] { screens->showTwoButtonPopup(question("second")); };
    screens->showTwoButtonPopup(first);
    game.tick(12);
    game.tap("yesButton");
    // Three quick taps: the first one counts, and the second yes and the no are lost.
    game.tap("yesButton");
    game.tap("noButton");
    game.tick(40);
    EXPECT_EQ(game.text("second")->name, "title") << "shown by the first one's answer, and still there";
    game.tap("noButton");
    game.tick(20);
    // The no is the second popup's. The first was answered, so it reports no drop although another
    // took its place.
    EXPECT_EQ(heard(), "no");
    EXPECT_EQ(title(), "below");
}

TEST_F(ScreenManagerTest, whateverTakesThePlaceOfAPopupLetsItsCallerKnow) {
    const std::pair<const char *, Callback> ways[]{
        {"removed", [this] { screens->removePopup(); }},
        {"another pop-up", [this] { screens->showOneButtonPopup({.title = "other", .text = {}}); }},
        {"loading", [this] { screens->showLoadingScreen(); }},
        {"another screen", [this] { screens->stackScreen<Page>("other"); }},
    };
    for (const auto &[name, way] : ways) {
        screens->showTwoButtonPopup(question("first"));
        game.tick(12);
        // The answer is given once the popup has left. Being replaced before that cancels it: the
        // caller hears of the drop and not of the yes.
        game.tap("yesButton"); // it is on its way out
        way();
        game.tick(20);
        EXPECT_EQ(heard(), "first dropped") << name;
    }
}

TEST_F(ScreenManagerTest, whoeverIsToldOfADroppedPopupMayShowTheNextThing) {
    TwoButtonPopup first = question("first");
    first.onDropped = [this] { screens->showOneButtonPopup({.title = "not sent", .text = {}}); };
    screens->showTwoButtonPopup(first);
    // Dropping the popup opens another one in the middle of the change of screens. It has to end
    // up over the new screen and not go with the old one.
    screens->stackScreen<Page>("new");
    game.tick(12);
    EXPECT_EQ(title(), "new");
    EXPECT_EQ(game.text("not sent")->name, "title");
    screens->replaceScreen<Page>("tells", Screen::Kind::Other,
                                 [this] { screens->showOneButtonPopup({.title = "as it comes", .text = {}}); });
    game.tick(12);
    EXPECT_EQ(game.text("as it comes")->name, "title");
}

TEST_F(ScreenManagerTest, aScreenMayGoInsideItsOwnEvents) {
    screens->replaceScreen<Page>("moved on", Screen::Kind::Other, [this] { screens->replaceScreen<Page>("target"); });
    EXPECT_EQ(title(), "target");
    const std::weak_ptr<Page> target = screens->current<Page>();
    // The screen is replaced by a handler on its own button, while the click is still being
    // delivered.
    game.find("backButton")->on(Event::CLICK, [this] { screens->replaceScreen<Page>("next"); });
    EXPECT_EQ(back(), "next");
    EXPECT_TRUE(target.expired());
}

TEST_F(ScreenManagerTest, nothingBelowAPopupIsTappedAndOnlyTheWayBackWhileAPageLoads) {
    screens->replaceScreen<Page>("first");
    screens->stackScreen<Page>("second");
    screens->stackScreen<Page>("third");
    screens->showOneButtonPopup({.title = "wait", .text = {}});
    EXPECT_EQ(back(), "third");
    screens->removePopup();
    screens->showLoadingScreen();
    // Unlike a popup, the loading screen lets the back button through.
    EXPECT_EQ(back(), "second");
    screens->showLoadingScreen();
    EXPECT_EQ(back(), "first");
}

TEST_F(ScreenManagerTest, theBannerShowsOnABareHomeList) {
    Game::instance().session.user->id = "7";
    screens->replaceScreen<Page>("home", Screen::Kind::Home);
    EXPECT_EQ(heard(), "") << "not in the same frame";
    game.tick();
    EXPECT_EQ(heard(), "banner");
    screens->showLoadingScreen();
    EXPECT_EQ(heard(), "no banner");
    screens->removeLoadingScreen();
    // Opened before the next frame, so the banner that was due again doesn't come up.
    screens->showOneButtonPopup({"over it", {}});
    game.tick();
    EXPECT_EQ(heard(), "no banner") << "it was never shown";
    screens->removePopup();
    game.tick();
    EXPECT_EQ(heard(), "banner");
    screens->stackScreen<Page>("shop");
    EXPECT_EQ(heard(), "no banner");
}

TEST_F(ScreenManagerTest, notificationsPlayOneAfterAnotherWhereThereIsRoom) {
    screens->stackScreen<CrowdedPage>();
    screens->queueAchievementNotification("Collector: II", "a.png");
    screens->queueAchievementNotification("Night owl: I", "b.png");
    game.tick(20);
    // text() throws when no such text is on the stage.
    EXPECT_THROW(game.text("Collector: II"), std::runtime_error);
    screens->stackScreen<Page>("other");
    game.tick(20);
    game.savePicture("AchievementNotification");
    EXPECT_EQ(game.text("Collector: II")->name, "title");
    EXPECT_THROW(game.text("Night owl: I"), std::runtime_error);
    // After 74 frames on this page the second one's turn has come, and it is over within 54 more.
    game.tick(54);
    EXPECT_EQ(game.text("Night owl: I")->name, "title");
    game.tick(54);
    EXPECT_THROW(game.text("Night owl: I"), std::runtime_error);
}

TEST_F(ScreenManagerTest, aNoticeLeavesTheScreenAsItIs) {
    screens->showSelectLocaleScreen();
    screens->showOneButtonPopup({.title = "No films today", .text = "Come back tomorrow."});
    game.tick(12);
    game.savePicture("Notice");
    // A popup that was given no label for its button shows this one.
    game.tap(*game.text("OK"));
    game.tick(12);
    EXPECT_TRUE(screens->current<SelectLocaleScreen>());
    EXPECT_EQ(game.text("English")->text(), "English");
}
