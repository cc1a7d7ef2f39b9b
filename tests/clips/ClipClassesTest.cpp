/*
 * Puts single clips on a test stage and checks how they look and what they report after touches,
 * keys and ticks. Each clip is made from a drawing by name, and the drawing decides its class. The
 * tests read the frame or label a clip stands on, as that is where its state shows. Time passes
 * only through game.tick, so the number of ticks before a check matters.
 */
#include "clips/Clips.h"
#include "clips/DefaultProfilePhoto.h"
#include "clips/FBListItem.h"
#include "clips/GameIntro.h"
#include "clips/MasteryMeter.h"
#include "clips/PowerUpCount.h"
#include "clips/ReportButton.h"
#include "clips/ToggleButton.h"
#include "clips/ZefTextField.h"
#include "logic/FrameRateManager.h"
#include "platform/Assets.h"
#include "platform/input/Keyboard.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QDirIterator>
#include <QKeyEvent>
#include <QRegularExpression>

namespace {

struct ClipClasses : testing::Test {
    GameStage game;

    template <class T> std::shared_ptr<T> show(const QByteArray &drawing) {
        // The cast gives null if the drawing names a class that is not T. The clip must be on the
        // stage before touches and ticks can reach it.
        const auto clip = std::dynamic_pointer_cast<T>(Clips::make(drawing));
        EXPECT_TRUE(clip) << "the drawing names another class";
        game.stage.root->add(clip);
        return clip;
    }
    int starFrame(const MasteryMeter &meter, int star) {
        return meter.child<Clip>("star" + QByteArray::number(star))->currentFrame();
    }
    void press(int key) {
        QKeyEvent down(QEvent::KeyPress, key, {}), up(QEvent::KeyRelease, key, {});
        Keyboard::instance().handle(down);
        Keyboard::instance().handle(up);
    }
};

} // namespace

TEST(Drawings, nameOnlyClassesThatThereAre) {
    // The lazy group ends at the first closing quote, and one match is taken from each file.
    static const QRegularExpression name("c:class=\"(.+?)\"");
    int named = 0;
    for (QDirIterator files(assetPath("clips"), {"*.svg"}, QDir::Files); files.hasNext();) {
        QFile file(files.next());
        ASSERT_TRUE(file.open(QIODevice::ReadOnly));
        const auto match = name.match(QString::fromUtf8(file.readAll()));
        if (!match.hasMatch())
            continue;
        const QByteArray className = match.captured(1).toUtf8();
        // SimpleButton is allowed by name here, as a drawing may use it without it being among the
        // classes of Clips.
        EXPECT_TRUE(className == "SimpleButton" || Clips::classes().contains(className))
            << qPrintable(files.fileName()) << " is of class " << className.data();
        ++named;
    }
    // If the folder were empty or the pattern matched nothing, the loop would pass without having
    // checked a class.
    EXPECT_GT(named, 0);
}

TEST_F(ClipClasses, aButtonLooksPressedWhileAFingerIsOnIt) {
    const auto button = show<Clip>("Button");
    game.touches.press({100, 40});
    EXPECT_EQ(button->currentLabel(), "clicked");
    // The finger is still down but off the button. Coming back without a new press must make it
    // look pressed again.
    game.touches.move({100, 400});
    EXPECT_EQ(button->currentLabel(), "normal");
    game.touches.move({100, 40});
    EXPECT_EQ(button->currentLabel(), "clicked");
    game.touches.release({100, 40});
    EXPECT_EQ(button->currentLabel(), "normal");
}

TEST_F(ClipClasses, aToggleHasItsNewStateWhenItsScreenHearsOfTheTap) {
    const auto toggle = show<ToggleButton>("ToggleButton");
    QByteArrayList states;
    // The state is noted inside the handler, so the first entry is "selected" only if the toggle
    // changes before it tells its listeners.
    toggle->on(Event::CLICK, [&] { states << toggle->getState(); });
    game.tap(*toggle);
    EXPECT_EQ(toggle->currentLabel(), "selected");
    // The second tap is split into press and release to catch the look in between.
    game.touches.press({36, 30});
    EXPECT_EQ(toggle->currentLabel(), "clicked") << "in either state";
    game.touches.release({36, 30});
    EXPECT_EQ(toggle->currentLabel(), "normal");
    EXPECT_EQ(states, QByteArrayList({"selected", "unselected"}));
}

TEST_F(ClipClasses, aMeterShowsMasteredStarsAndTheOneBeingFilled) {
    const auto meter = show<MasteryMeter>("MasteryMeter");
    struct Case {
        int level;
        double completion;
        int current, frame; // of the star being filled
    };
    // Level 3 with 50 puts stars 0 to 2 on frame 128, the frame of a mastered star, and star 3 on
    // 68. A level of -1 fills star 0 like level 0, and a completion of 130 stops at 127, so that
    // an unfinished star never looks mastered.
    for (const Case &c : {Case{0, 0, 0, 1}, {0, 10, 0, 20}, {-1, 50, 0, 68}, {3, 50, 3, 68}, {4, 130, 4, 127}}) {
        meter->setLevelAndCompletion(c.level, c.completion);
        ASSERT_TRUE(meter->currentStar());
        EXPECT_EQ(meter->currentStar()->name, "star" + QByteArray::number(c.current));
        EXPECT_EQ(meter->currentStar()->currentFrame(), c.frame);
        for (int i = 0; i < 5; ++i)
            EXPECT_EQ(starFrame(*meter, i) == 128, i < c.level) << "level " << c.level << ", star " << i;
    }
    // Reaching level 5 sets the last star going just past the mastered frame, and no star is left
    // to be filled. A level above the five stars has none either.
    meter->playLevelUp(5, 0);
    EXPECT_EQ(starFrame(*meter, 4), 129);
    EXPECT_FALSE(meter->currentStar());
    meter->setLevelAndCompletion(7, 30);
    EXPECT_FALSE(meter->currentStar());
}

TEST_F(ClipClasses, aCountGrowsWithItsNumberAndBlinksOnce) {
    const auto badge = show<PowerUpCount>("PowerUpCount");
    badge->setCount(7);
    const double narrow = badge->width();
    badge->setCount(1234);
    EXPECT_GT(badge->width(), narrow + 20);
    EXPECT_FALSE(badge->child("background")->visible);

    QByteArray called;
    badge->changePowerUpIndicator([&] { called += "first "; });
    game.tick();
    // The first blink is still running. The new call takes over its callback, so "first" is never
    // added, and the tint is gone three ticks later.
    badge->changePowerUpIndicator([&] { called += "second"; });
    game.tick(2);
    EXPECT_FALSE(badge->tint.isPlain());
    game.tick();
    EXPECT_TRUE(badge->tint.isPlain());
    EXPECT_EQ(called, "second");
}

TEST_F(ClipClasses, aBadgeMayBeTakenAwayByWhatItsBlinkCalls) {
    auto badge = show<PowerUpCount>("PowerUpCount");
    const std::weak_ptr<Node> gone = badge;
    badge->changePowerUpIndicator([&] { game.stage.root->removeChildren(); });
    // From here on the stage holds the badge, and the callback removes it from there in the middle
    // of its own blink. The expired pointer shows that nothing else kept it alive.
    badge.reset();
    game.tick(4);
    EXPECT_TRUE(gone.expired());
}

TEST_F(ClipClasses, aFieldIsTypedIntoAndTellsItsState) {
    const auto field = show<ZefTextField>("ZefTextField");
    field->removeTextOnFocus = true;
    int entered = 0;
    field->onEnterPressed = [&] { ++entered; };
    field->setWrongState();
    EXPECT_EQ(field->currentLabel(), "wrong");
    game.tap(field->input());
    EXPECT_EQ(field->currentLabel(), "clicked");
    EXPECT_EQ(field->input().text(), "");
    QKeyEvent letter(QEvent::KeyPress, Qt::Key_A, {}, "a");
    Keyboard::instance().handle(letter);
    press(Qt::Key_Return);
    EXPECT_EQ(entered, 1);
    // Leaving the field also clears its "wrong" look for good: it returns to "normal".
    Keyboard::instance().clearFocus();
    EXPECT_EQ(field->currentLabel(), "normal");
    game.tap(field->input());
    EXPECT_EQ(field->input().text(), "a") << "only the first focus clears it";
    Keyboard::instance().clearFocus();
    // Touches close to the upper and lower edge must also give the input the focus, not just those
    // on the line of text.
    for (const double edge : {4., 61.}) {
        game.touches.press({300, edge});
        game.touches.release({300, edge});
        EXPECT_TRUE(field->input().hasFocus()) << edge;
        Keyboard::instance().clearFocus();
    }
}

TEST_F(ClipClasses, aPhotoTellsHowFastThePlayerWas) {
    const auto photo = show<DefaultProfilePhoto>("WeeklyRewardPhotoClip");
    // The time is set before the clip goes to the frame with the text field, which has to show it
    // on arrival.
    photo->answerTime = "1.2";
    photo->gotoAndStop(3);
    EXPECT_EQ(photo->child<Text>("textfield")->text(), "1.2");
}

TEST_F(ClipClasses, aSlowedClipTakesEachSecondFrame) {
    const LogLines quiet;
    const auto star = show<Clip>("MasteryStar");
    FrameRateManager slow;
    slow.init();
    slow.add(star);
    std::vector<int> frames;
    for (int i = 0; i < 4; ++i) {
        game.tick();
        frames.push_back(star->currentFrame());
    }
    // The clip moves on in the first and third tick and rests in the second and fourth.
    EXPECT_EQ(frames, std::vector({2, 2, 3, 3}));
    slow.destroy();
    // After destroy the clip stays where it was, even though the stage goes on ticking.
    game.tick(3);
    EXPECT_EQ(star->currentFrame(), 3);
}

TEST_F(ClipClasses, aRowOfFriendsTurnsIntoATitleAndBack) {
    const auto row = show<FBListItem>("FBListItem");
    int taps = 0;
    row->on(Event::CLICK, [&] { ++taps; });
    row->convertToLetterState();
    // As a title the row doesn't pass taps on, so of the two taps in this test only the later one
    // is counted.
    game.tap(*row);
    EXPECT_EQ(row->currentFrame(), 4);
    EXPECT_FALSE(row->isThere("friendsName"));
    row->convertToFriendState();
    row->gotoAndStop(3);
    game.tap(*row);
    EXPECT_EQ(taps, 1);
}

TEST_F(ClipClasses, theIntroCountsFilmsWhileItWaitsForThem) {
    for (const bool counts : {false, true}) {
        const auto intro = show<GameIntro>("GameIntro");
        game.tick();
        // The choice is made after the first tick and before the intro reaches its waiting frame.
        intro->showLoadingWheel = counts;
        game.tick(30);
        // Thirty ticks would carry it beyond frame 28, so standing there means that it waits.
        EXPECT_EQ(intro->currentFrame(), 28);
        EXPECT_EQ(intro->child("loadingWheel")->isShown(), counts);
    }
}
