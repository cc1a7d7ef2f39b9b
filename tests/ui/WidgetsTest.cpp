/*
 * Checks single widgets on a stage, without the screens that hold them in the game. The fixture
 * builds a GameStage for each test and puts clips on its root node. The tests move time on
 * themselves, with ticks or through the clock, so that they can look at an animation or a reading
 * time at a chosen moment. The last one lays many widgets side by side and saves a picture for
 * people to look at.
 */
#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "clips/PowerUpCount.h"
#include "clips/ZefTextField.h"
#include "logic/records/Friend.h"
#include "platform/input/Keyboard.h"
#include "support/GameStage.h"
#include "support/HeardSounds.h"
#include "support/HttpServer.h"
#include "support/pictureFile.h"
#include "ui/MobileUIUtils.h"
#include "ui/NativeText.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/takeScreenshot.h"
#include "ui/widgets/BubbleSpeach.h"
#include "ui/widgets/displayMonthAndWeekFromNextSundayTimestamp.h"
#include "ui/widgets/LoadingOverlay.h"
#include "ui/widgets/MusicCompatibilityManager.h"
#include "ui/widgets/SendingMessageTootlipUtil.h"
#include "ui/widgets/VipPowersListUIController.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

#include <gtest/gtest.h>
#include <QKeyEvent>

namespace {

struct Widgets : testing::Test {
    GameStage game;
    // Refers into game, so it has to be declared after it.
    Node &stage = *game.stage.root;

    std::shared_ptr<Clip> show(const QByteArray &drawing, double x, double y) {
        const auto clip = Clips::make(drawing);
        clip->x = x;
        clip->y = y;
        stage.add(clip);
        return clip;
    }
    static void type(const QString &text) {
        // The whole text comes in one key press without a key code, so the receiver has to go by
        // the text.
        QKeyEvent key(QEvent::KeyPress, 0, {}, text);
        Keyboard::instance().handle(key);
    }
};

QByteArray bluePicture() {
    QImage picture(70, 70, QImage::Format_RGB32);
    picture.fill(Qt::blue);
    return pictureFile(picture);
}

} // namespace

TEST_F(Widgets, aBubbleShrinksOnceItWasRead) {
    int read = 0;
    const QString text = "Nobody beats me at films with ghosts in them. Nobody. Not even you, and you know a lot.";
    const auto bubble = stage.addNew<BubbleSpeach>(text, [&] { ++read; });
    const double width = bubble->width();
    game.tick(6);
    EXPECT_EQ(bubble->y, 65);
    game.tap(*bubble);
    EXPECT_EQ(bubble->currentState(), "expanded") << "there has to be time to read";
    // Reading takes sixty milliseconds for each character, so the 87 of this text need 5220 ms.
    // The callback is told when they are over, and the bubble then folds up without a further tap
    // to the first ten characters and three dots.
    game.world.clock.advance(60. * double(text.size()));
    EXPECT_EQ(read, 1);
    game.tick(7);
    EXPECT_EQ(GameStage::textsIn(bubble), QStringList("Nobody bea..."));
    EXPECT_LT(bubble->width(), width / 2);
    game.tap(*bubble);
    game.tick(7);
    EXPECT_EQ(GameStage::textsIn(bubble), QStringList(text));
    EXPECT_NEAR(bubble->width(), width, 1);
}

TEST_F(Widgets, aBubbleMayBeTakenAwayByWhatItCalls) {
    // The callback takes the bubble off the stage while the bubble is still at work. addNew's
    // result is kept as a weak pointer, so gone expires if nothing but the stage held on to the
    // bubble.
    std::weak_ptr<Node> gone = stage.addNew<BubbleSpeach>("Hello", [&] { stage.removeChildren(); });
    game.tick(8);
    EXPECT_TRUE(gone.expired());
}

TEST_F(Widgets, aFieldIsLaidOverADrawnOne) {
    const auto clip = std::static_pointer_cast<ZefTextField>(show("ZefTextField", 0, 0));
    const auto field = NativeText::replaceInstance(clip->input(), "email");
    // One id stands for one field: asking again hands back the same object instead of laying a
    // second one on top.
    EXPECT_EQ(NativeText::replaceInstance(clip->input(), "email"), field);
    // The lookup goes by type as well as by id, and this field isn't a moving one.
    EXPECT_FALSE(MovingNativeText::getById("email"));
    field->setText({});
    field->forceLowerCase(true);
    game.tap(*field);
    EXPECT_EQ(clip->currentLabel(), "clicked");
    type("Ann");
    EXPECT_EQ(field->text(), "ann");
    field->freeze();
    type("a");
    EXPECT_EQ(field->text(), "ann");
    // Takes the field out of the lookup, even though this test still holds a pointer to it.
    NativeText::dispose("email");
    EXPECT_FALSE(NativeText::getById("email"));
}

TEST_F(Widgets, aSlotShowsThePictureThatItWantsLast) {
    HttpServer server;
    server.on("/late", HttpServer::Answer(bluePicture()));
    const auto slot = show("LoadingProfilePhoto", 0, 0);
    PlayerPicture{"ann", server.url("/late").toString(), true}.showIn(*slot);
    EXPECT_EQ(slot->currentLabel(), "vip");
    PlayerPicture{}.showIn(*slot); // its row shows another player by now
    // Lets the answer of /late come in after the slot was given to someone else; it must not paint
    // over the newer picture.
    game.world.clock.settle();
    game.stage.draw();
    EXPECT_NE(game.stage.frame().pixelColor(39, 30), QColor(Qt::blue));
    EXPECT_EQ(slot->currentLabel(), "normal");
    // Blue shows up at once, without a wait and under another address, because the picture that
    // came too late for its slot was kept under the id ann.
    PlayerPicture{"ann", "http://unused", false}.showIn(*slot);
    game.stage.draw();
    EXPECT_EQ(game.stage.frame().pixelColor(39, 30), QColor(Qt::blue));
}

TEST_F(Widgets, aScreenshotFlashesAndIsHandedOver) {
    UIUtils::setStage(game.stage.root, {640, 960});
    const HeardSounds &sounds = HeardSounds::of(game.world);
    const auto screen = stage.addNew<Node>();
    screen->add(Clips::make("GoButton286x84"));
    QImage taken;
    // The picture isn't handed over within the call, but somewhere between the tenth and the
    // twenty-fifth tick.
    takeScreenshot(*screen, [&](const QImage &picture) { taken = picture; });
    game.tick(10);
    EXPECT_TRUE(taken.isNull());
    game.tick(15);
    EXPECT_EQ(taken.size(), QSize(640, 960));
    // Just the screen is left: whatever flashed over it has been taken off again.
    EXPECT_EQ(stage.children().size(), 1);
    EXPECT_EQ(sounds.names, QStringList("camera"));
}

TEST_F(Widgets, aNameTakesTheRoomThatThereIs) {
    Node clip;
    const auto field = clip.addNew<Text>();
    field->name = "name";
    field->setDefaultFormat({.font = "Sansation Bold", .size = 25});
    Friend person;
    person.firstName = "Maximiliane";
    person.lastName = "Oberhuber";
    // The width has to be set before the name is written, as writeName picks the form by the room
    // in the field: the full name, then the playing name, then a cut one with dots, and at last
    // the dots alone.
    const auto shownIn = [&](double width) {
        field->setWidth(width);
        writeName(clip, "name", person);
        return field->text();
    };
    EXPECT_EQ(shownIn(400), "Maximiliane Oberhuber");
    EXPECT_EQ(shownIn(200), person.getPlayingName());
    EXPECT_TRUE(shownIn(100).startsWith("Max"));
    EXPECT_TRUE(field->text().endsWith("..."));
    EXPECT_EQ(shownIn(5), "...");
}

TEST_F(Widgets, linesOfAColumnRiseAndCloseUp) {
    std::vector<NodePtr> lines;
    for (int i = 0; i < 4; ++i)
        lines.push_back(show("LinkButton", 0, i * 100));
    lines[1]->visible = false;
    const double height = lines[0]->height();
    // Declared after lines, so it goes first and ends the animation while they still exist.
    Context scope;
    // The lines stand at 0, 100, 200 and 300. The hidden second one leaves no gap, so the last
    // moves up to 200, and the 100 that this frees is shared out above and below: the first line
    // ends at 50 and the last at 250.
    VipPowersListUIController().setupTextsAnimation(scope, lines);
    game.tick(8);
    EXPECT_GT(lines[0]->alpha, lines[2]->alpha) << "one after the other";
    game.tick(20);
    EXPECT_EQ(lines[3]->alpha, 1);
    EXPECT_NEAR(lines[0]->y, 50, 1e-6);
    EXPECT_NEAR(lines[3]->y + height, 250 + height, 1e-6);
}

TEST_F(Widgets, aWeekIsNamedByTheDayOnWhichItEnded) {
    const auto field = stage.addNew<Text>();
    field->setDefaultFormat({.font = "Sansation Bold"});
    // This is a Sunday; one week back falls into the old year, and ten weeks back is 27 October.
    // Noon leaves room for a change of summer time in between, as an hour more or less stays
    // within the same day.
    const qint64 nextSunday = QDateTime({2014, 1, 5}, {12, 0}).toMSecsSinceEpoch();
    for (const auto &[weeksBack, shown] : {std::pair(0, "01/05"), {1, "12/29"}, {10, "10/27"}}) {
        displayMonthAndWeekFromNextSundayTimestamp(*field, weeksBack, nextSunday);
        EXPECT_EQ(field->text(), shown);
    }
}

TEST_F(Widgets, whatPlayersHaveInCommonIsColouredByItsRange) {
    const auto meter = std::make_shared<Clip>();
    // Holds both sides of each border: on light ground the colour changes at 70 and at 90, on dark
    // ground at 90 alone.
    const std::tuple<int, const char *, const char *> cases[] = {
        {0, "#8fb7d0", "#d4e2eb"},  {69, "#8fb7d0", "#d4e2eb"}, {70, "#febf1f", "#d4e2eb"},
        {89, "#febf1f", "#d4e2eb"}, {90, "#fda111", "#fdd157"}, {100, "#fda111", "#fdd157"}};
    for (const auto &[percent, onLight, onDark] : cases) {
        Text number;
        MusicCompatibilityManager::setCompatibilityNumber(percent, *meter, number);
        EXPECT_EQ(number.format().color, QColor(onLight)) << percent;
        MusicCompatibilityManager::setCompatibilityNumberForDarkBackground(percent, *meter, number);
        EXPECT_EQ(number.format().color, QColor(onDark)) << percent;
    }
}

TEST(Curtain, coversEveryStage) {
    for (const QSize size : {QSize(640, 960), QSize(480, 800), QSize(1080, 2520), QSize(1200, 1200)}) {
        // Each size needs a stage of its own, so this test does without the fixture.
        GameStage game(size);
        UIUtils::setStage(game.stage.root, size);
        MobileUIUtils::addCurtainBackground(*game.stage.root);
        const QImage picture = game.stage.root->picture({}, size);
        // Pixels count from 0, so the last one lies at width - 1 and height - 1. An alpha of 255
        // means that nothing shines through there.
        for (const QPoint corner : {QPoint(), QPoint(size.width() - 1, size.height() - 1)})
            EXPECT_EQ(picture.pixelColor(corner).alpha(), 255) << size.width() << " x " << size.height();
    }
}

TEST_F(Widgets, canBeLookedAt) {
    MobileUIUtils::addCurtainBackground(stage);
    const auto field = std::static_pointer_cast<ZefTextField>(show("ZefTextField", 34, 30));
    // Gives the field the focus that is checked at the end: none of the widgets added after it may
    // take it away.
    game.tap(field->input());
    const auto meter = std::static_pointer_cast<MasteryMeter>(show("MasteryMeter", 34, 120));
    meter->setLevelAndCompletion(3, 60);
    const auto count = std::static_pointer_cast<PowerUpCount>(show("PowerUpCount", 400, 125));
    count->setCount(128);
    PlayerPicture{}.showIn(*show("LoadingProfilePhoto", 520, 110));
    const auto bubble = stage.addNew<BubbleSpeach>("I have seen them all!", std::function<void()>(), false);
    bubble->x = 34;
    bubble->y = 150;
    const auto message = SendingMessageTootlipUtil::createErrorMessage();
    message->x = 17;
    message->y = 360;
    stage.add(message);
    const auto overlay = stage.addNew<LoadingOverlay>(640, 380);
    overlay->y = 560;
    game.tick(8);
    game.savePicture("Widgets");
    EXPECT_TRUE(field->input().hasFocus());
}
