/*
 * Checks a page and the popup on a bare stage, without a screen manager: their taps, the back key
 * and the callbacks they run. show() adds a screen to the root and lets 12 frames pass, so that it
 * has come in before a test taps it. Callbacks write into log, and heard() returns its lines and
 * empties it.
 */
#include "platform/input/Keyboard.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "support/HeardSounds.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/screens/SelectLocaleScreen.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>
#include <QKeyEvent>

namespace {

struct Screens : testing::Test {
    GameStage game;
    HeardSounds &sounds = HeardSounds::of(game.world);
    QStringList log;

    template <class T, class... Args> std::shared_ptr<T> show(Args &&...args) {
        const auto shown = game.stage.root->addNew<T>(std::forward<Args>(args)...);
        game.tick(12);
        return shown;
    }
    Callback note(const QString &line) {
        return [this, line] { log << line; };
    }
    QString heard() { return std::exchange(log, {}).join(", "); }
    static void pressBackKey() {
        QKeyEvent key(QEvent::KeyPress, Qt::Key_Back, {});
        Keyboard::instance().handle(key);
    }
};

} // namespace

TEST_F(Screens, aLanguageIsChosenWithATap) {
    const auto screen = show<SelectLocaleScreen>([this](const QString &code) { log << code; });
    game.savePicture("SelectLocaleScreen");
    game.tap(*game.text("English"));
    EXPECT_EQ(heard(), "") << "it is in use already";
    game.tap(*game.text("Deutsch"));
    EXPECT_EQ(heard(), "de");
    // The header is in the chosen language by now, without the test opening the page again.
    EXPECT_EQ(game.text("Wähl deine Sprache")->name, "headerText");
}

TEST(Screen, fillsATabletAndScrollsToItsEnd) {
    // A stage of its own, since the fixture's has the default size; UIUtils has to be given the
    // same size.
    GameStage game({1536, 2048});
    UIUtils::setStage(game.stage.root, {1536, 2048});
    QString chosen;
    game.stage.root->addNew<SelectLocaleScreen>([&](const QString &code) { chosen = code; });
    game.tick();
    // Three drags of 1000 upwards, then 40 frames for the list to come to rest before the tap.
    for (int i = 0; i < 3; ++i)
        game.drag({700, 1900}, {700, 900}, 4);
    game.tick(40);
    game.savePicture("SelectLocaleScreenOnTablet");
    game.tap(*game.text("简体字"));
    EXPECT_EQ(chosen, "zh");
}

TEST_F(Screens, aPageIsLeftByItsHeaderOrTheBackKey) {
    game.stage.root->on(Screen::BACK, note("back"));
    const auto screen = show<SelectLocaleScreen>([](const QString &) {});
    game.tap("backButton");
    pressBackKey();
    EXPECT_EQ(heard(), "back, back");
    EXPECT_EQ(sounds.names, QStringList({"buttonClick", "buttonClick"}));
    // The pointer keeps the page alive off the stage, but there it must not react to the key;
    // added again, it does.
    screen->removeFromParent();
    pressBackKey();
    EXPECT_EQ(heard(), "");
    game.stage.root->add(screen);
    pressBackKey();
    EXPECT_EQ(heard(), "back") << "it came back to the stage";
}

TEST_F(Screens, aPopupTakesOneAnswer) {
    const auto popup = show<GeneralPopup>(TwoButtonPopup{
        "Delete?", "This ends the challenge.", note("yes"), note("no"), "Delete", {}, {}, note("dropped")});
    game.savePicture("GeneralPopup");
    game.tap("noButton");
    game.tap("yesButton");
    // No callback runs while the popup is leaving, and the second tap, on the other button, is
    // lost.
    EXPECT_EQ(heard(), "") << "it leaves first";
    game.tick(12);
    EXPECT_EQ(heard(), "no");
    EXPECT_FALSE(popup->isOnStage());
    EXPECT_EQ(sounds.names, QStringList("buttonClick"));
}

TEST_F(Screens, aPopupThatIsReplacedTellsOnce) {
    auto first = show<GeneralPopup>(TwoButtonPopup{"Buy?", {}, note("yes"), {}, {}, {}, {}, [&] {
                                                       log << "dropped";
                                                       show<GeneralPopup>(OneButtonPopup{"Sorry", {}, note("ok")});
                                                   }});
    game.tap("yesButton");
    game.tick(3);
    // The popup goes three frames into its way out, before its yes was delivered, so the caller
    // hears of the drop instead.
    first->removeFromParent();
    first.reset();
    game.tick(20);
    EXPECT_EQ(heard(), "dropped");
    game.tap(*game.text("OK"));
    game.tick(12);
    EXPECT_EQ(heard(), "ok");
    EXPECT_TRUE(game.stage.root->children().empty());
}
