/*
 * Plays through the home screen: the list of challenges, the carousel, the banner and the ways to
 * a new game. challenge() builds a record in a given state; show() puts such records into the
 * session, goes to the menu and clears away the popup and the events, so that a test sees only
 * what it causes itself. Taps and strokes then go through the stage, and the outcome is read from
 * texts, places and events. The last test saves pictures of the screen in several sizes and
 * languages and looks for unreadable texts.
 */
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/MultiBarController.h"
#include "logic/controller/QuizController.h"
#include "logic/GameConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/ClockUIManager.h"
#include "logic/values/VipTimeUIManager.h"
#include "support/HttpServer.h"
#include "support/pictureFile.h"
#include "support/unreadableTexts.h"
#include "ui/PlayerOnStage.h"

#include <gtest/gtest.h>
#include <QPainter>

namespace {

// In seconds, like the record's other times.
constexpr qint64 TWO_DAYS = 2 * 86400;

// The player's id is 7, that of the opponent the name.
std::shared_ptr<PvPStatus> challenge(const QString &name, const QString &kind, QJsonObject more = {}) {
    const qint64 now = World::current().clock.wallTime() / 1000;
    // The state is "secondPlayerTurn" throughout, so whoever created the quiz is waiting. With the
    // opponent as creator it is the player's turn.
    const bool isUserTurn = kind == "accept" || kind == "play";
    // Two pairs of kinds differ in a single value. "accept" has a global score of 0 where "play"
    // has 5, and "nudge" was last notified two days ago where "waiting" was 60 seconds ago. That
    // value alone changes what the cell offers.
    QJsonObject json{{"pvpId", name},
                     {"aId", "7"},
                     {"bId", name},
                     {"opponentName", name},
                     {"aGlobalScore", kind == "accept" ? 0 : 5},
                     {"quiz", QJsonObject{{"createdBy", isUserTurn ? name : "7"},
                                          {"currentState", "secondPlayerTurn"},
                                          {"lastNotification", now - (kind == "nudge" ? TWO_DAYS : 60)}}}};
    if (kind == "over")
        json["deleterId"] = name;
    // Comes last, so that a member given by the caller replaces the default of the same name.
    for (auto member = more.begin(); member != more.end(); ++member)
        json[member.key()] = member.value();
    const auto made = std::make_shared<PvPStatus>();
    // Gets the same now that lastNotification was reckoned from, so the age is exactly 60 or
    // 172800 seconds.
    made->initWithObject(JsonReader(json), "7", now);
    return made;
}

QJsonObject messages(int unread) {
    return {{"count", unread}, {"messagesReceivedCount", 3}};
}

// Somebody with a hat, or without.
QByteArray portrait(const QColor &ground, const QColor &hair, bool hasHat) {
    QImage picture(140, 140, QImage::Format_RGB32);
    picture.fill(ground);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(Qt::NoPen);
    painter.setBrush(hair);
    // The order makes the portrait: hair and shoulders first, then the face on top, which leaves a
    // rim of hair, and at last the hat and the eyes in a darker shade of the hair.
    painter.drawEllipse(QRectF(36, 18, 68, 80));
    painter.drawEllipse(QRectF(20, 104, 100, 90));
    painter.setBrush(QColor("#E0AE88"));
    painter.drawEllipse(QRectF(44, 32, 52, 66));
    painter.setBrush(hair.darker(160));
    if (hasHat)
        painter.drawRect(QRectF(28, 34, 84, 10));
    painter.drawEllipse(QRectF(57, 56, 7, 7));
    painter.drawEllipse(QRectF(77, 56, 7, 7));
    // The painter has to let go of the picture before it is turned into bytes.
    painter.end();
    return pictureFile(picture);
}

struct HomeList : testing::Test {
    PlayerOnStage game;

    // The vector is new each time but the records are shared, so a test can show the same
    // challenges again in another order.
    void show(const std::vector<std::shared_ptr<PvPStatus>> &challenges) {
        game.hub->session.pvpStatusArray = std::make_shared<std::vector<std::shared_ptr<PvPStatus>>>(challenges);
        game.hub->goBackToMenuWithoutRefresh();
        game.tick(3);
        game.screens->removePopup(); // there is no server
        // Asking for the events also empties them.
        game.events();
    }
    void showMany(int count, const QString &kind = "play") {
        std::vector<std::shared_ptr<PvPStatus>> challenges;
        for (int i = 0; i < count; ++i)
            challenges.push_back(challenge("Player " + QString::number(i), kind));
        show(challenges);
    }
    // Over the cell of an opponent.
    void stroke(const QString &name, QPointF way) {
        const QPointF start = placeOf(name);
        game.drag(start, start + way, 4);
        game.tick(12);
    }
    // Measured on the whole stage, so it moves as the list scrolls; a negative y is above the
    // upper edge.
    QPointF placeOf(const QString &words) const { return game.text(words)->bounds(game.stage.root.get()).center(); }
    bool says(const QString &words) const { return game.says(words); }
    QString playerInSight() const {
        const QStringList words = GameStage::textsIn(game.stage.root);
        // Takes the first player between 300 and 800, well inside the list, and an empty string if
        // there is none.
        const auto found = std::ranges::find_if(words, [this](const QString &text) {
            return text.startsWith("Player ") && placeOf(text).y() > 300 && placeOf(text).y() < 800;
        });
        return found == words.end() ? QString() : *found;
    }
    // What shows of the carousel.
    QByteArray panel() const {
        // Each panel is known by one of its parts. The panel whose part has its centre between 0
        // and 640 is the one in sight; if none has, the answer is empty.
        for (const char *name : {"bestWeeklyScore", "tournamentTextfield", "description"})
            if (const double x = game.find(name)->bounds(game.stage.root.get()).center().x(); x > 0 && x < 640)
                return name;
        return {};
    }
};

} // namespace

TEST_F(HomeList, aTapJustAsOtherGamesComeUnderTheFingerDoesNothing) {
    const auto ann = challenge("Ann", "play"), bob = challenge("Bob", "play");
    show({ann, bob});
    // Lets the first list grow old, so that only the swap below can be what holds back the tap.
    game.wait(1000);
    // Bob's button now lies where Ann's was. A tap right away would hit the wrong game, so it must
    // do nothing; a second later the same tap counts.
    show({bob, ann});
    game.tap("action");
    EXPECT_TRUE(game.events().isEmpty());
    game.wait(1000);
    game.tap("action");
    EXPECT_FALSE(game.events().isEmpty());
}

TEST_F(HomeList, aCellSaysWhatComesNextAndItsButtonDoesIt) {
    struct Case {
        const char *kind, *caption, *score, *event;
    };
    for (const auto &[kind, caption, score, event] : {Case{"accept", "Accept", "New game", "Take Challenge"},
                                                      {"play", "Play", "4", "Take Challenge"},
                                                      {"nudge", "Nudge", "4", "Nudge"},
                                                      {"over", "Game over", "4", "Delete PvP"}}) {
        // The 4 is the opponent's weekly score. It shows in each of the cells but that of a new
        // challenge, which has words in its place.
        show({challenge("Ann", kind, {{"bWeeklyScore", 4}})});
        game.wait(1000);
        EXPECT_EQ(game.said("action.textfield"), caption);
        EXPECT_EQ(game.said("friendsScore"), score);
        game.tap("action");
        // value(0) gives an empty string if nothing was told, so a dead button fails the
        // comparison instead of stopping the test.
        EXPECT_EQ(game.events().value(0), event);
        game.screens->removePopup();
        game.tick(2);
    }
    // This looks at what the last round, "over", has left behind: its cell is gone after the tap.
    EXPECT_FALSE(says("Ann")) << "the opponent had given up already";
    // Notified a minute ago, the opponent can't be nudged yet, so there is no button.
    show({challenge("Ann", "waiting")});
    EXPECT_FALSE(game.find("action")->isShown());
}

TEST_F(HomeList, whoWasNudgedIsLeftInPeace) {
    show({challenge("Ann", "nudge")});
    game.tap("action");
    // Checked at once and again after some ticks: the button must go with the tap and must not
    // come back when the list is drawn anew.
    EXPECT_FALSE(game.find("action")->isShown());
    game.tick(3);
    EXPECT_FALSE(game.find("action")->isShown());
}

TEST_F(HomeList, aStrokeOverACellUncoversItsDeleteButton) {
    // Three cells that differ in their button: Ann's says "Nudge", Bob has none, and Cid's game is
    // over, so there is nothing to uncover.
    show({challenge("Ann", "nudge"), challenge("Bob", "waiting"), challenge("Cid", "over")});
    stroke("Ann", {100, 0});
    EXPECT_EQ(game.said("action.textfield"), "Delete");
    // The same button now deletes, so the tap must not nudge as well. The popup is removed without
    // an answer, and Ann stays in the list.
    game.tap("action");
    EXPECT_FALSE(game.events().contains("Nudge"));
    game.screens->removePopup();
    stroke("Ann", {-100, 0});
    EXPECT_FALSE(says("Delete"));
    EXPECT_TRUE(says("Nudge"));

    stroke("Ann", {100, 0});
    // Uncovering Bob's button covers Ann's again. As Bob had no button before, "Nudge" can only be
    // Ann's and "Delete" only Bob's.
    stroke("Bob", {100, 0});
    EXPECT_TRUE(says("Nudge")) << "one at a time";
    EXPECT_TRUE(says("Delete"));
    stroke("Cid", {100, 0});
    EXPECT_TRUE(says("Delete")) << "nothing to uncover, nothing changes";
    // A stroke upwards, as for scrolling, covers the button too.
    stroke("Bob", {0, -70});
    EXPECT_FALSE(says("Delete"));

    stroke("Ann", {100, 0});
    game.screens->refreshPvpListAfterNudge({"Bob"});
    EXPECT_FALSE(says("Delete")) << "news covers it again";
}

TEST_F(HomeList, thePlayerComesBackFromAChatToTheSamePlace) {
    game.hub->homeRefresh->getUserData(HomeRefresh::RETURN); // so that none is asked for on the way back
    showMany(30, "nudge");
    // The list goes on coasting after the finger has left. Without the ticks the place read below
    // would still be changing.
    game.drag({200, 700}, {200, 200}, 5);
    game.tick(60);
    // Goes away over a screen that has nothing to do with the list, and back with that screen's
    // own button.
    const auto leaveAndReturn = [this] {
        game.tick(2);
        game.screens->removePopup();
        game.screens->showSelectLocaleScreen();
        game.tap("backButton");
        game.tick(2);
    };
    // Which player is in sight depends on how far the list has coasted, so the test takes whoever
    // is there.
    const QString player = playerInSight();
    const QPointF place = placeOf(player);
    EXPECT_LT(placeOf("My games").y(), 0);
    // Goes from the name up to its cell and down to the picture, since every cell has a part of
    // that name.
    game.tap(*game.text(player)->parent()->child("friendsPicture"));
    game.tick(2);
    game.screens->removePopup(); // there is no server to load it from
    game.tap("backButton");
    game.tick(2);
    EXPECT_EQ(placeOf(player), place);
    // Neither this tap nor the trip over the other screen holds on to the place, unlike the chat
    // before.
    game.tap(*game.text(player)->parent()->child("action"));
    leaveAndReturn();
    EXPECT_TRUE(says("Player 0")) << "from everywhere else to the top";
}

TEST_F(HomeList, aTapOnTheBannerLeadsToTheTop) {
    showMany(30);
    // Remembered before scrolling, to compare with the place after the tap on the banner.
    const QPointF top = placeOf("My games");
    game.drag({200, 700}, {200, 200}, 5);
    game.tick(60);
    // The first tap, at 500, must not scroll, the second, at 300 and the same height, must. Both
    // get 60 ticks, so that a wrong movement would show as well.
    game.touches.press({500, 40}); // nearly the button for the settings
    game.touches.release({500, 40});
    game.tick(60);
    EXPECT_LT(placeOf("My games").y(), 0);
    game.touches.press({300, 40});
    game.touches.release({300, 40});
    game.tick(60);
    EXPECT_EQ(placeOf("My games"), top);
}

TEST_F(HomeList, whatItOffersGrowsWithTheGames) {
    // Goes through the words in a fixed order, so the result doesn't depend on where they stand on
    // the screen.
    const auto offers = [this] {
        QStringList shown;
        for (const char *words : {"My games", "Find friends", "Shop"})
            if (says(words))
                shown << words;
        return shown.join(", ");
    };
    // With this flag and no games there is nothing but the start of a game, which goes straight to
    // a random opponent.
    game.user->flags["StartTutorial"] = 1;
    show({});
    EXPECT_EQ(offers(), "");
    game.tap(*game.text("Start a game"));
    EXPECT_EQ(game.hub->quizController->dataOpponent["random"], 1);
    // Emptied again, so that the rest starts without a chosen opponent.
    game.hub->quizController->dataOpponent = {};
    game.screens->removePopup();
    // One game brings the list its title, the second one the friends and the shop.
    showMany(1);
    EXPECT_EQ(offers(), "My games");
    showMany(2);
    EXPECT_EQ(offers(), "My games, Find friends, Shop");
}

TEST_F(HomeList, theCarouselTurnsInARing) {
    showMany(2);
    EXPECT_EQ(panel(), "tournamentTextfield");
    // A negative way is a swipe to the left, which turns to the next panel; a positive one turns
    // back.
    const auto swipe = [this](double way) {
        game.drag({320, 290}, {320 + way, 290}, 3);
        game.tick(8);
        return panel();
    };
    EXPECT_EQ(swipe(-200), "description");
    EXPECT_EQ(swipe(-200), "bestWeeklyScore");
    // The third swipe to the left is back at the first panel, and the swipe to the right then goes
    // over the same seam the other way.
    EXPECT_EQ(swipe(-200), "tournamentTextfield");
    EXPECT_EQ(swipe(200), "bestWeeklyScore");
    // Four swipes, but the event is told once.
    EXPECT_EQ(game.events(), QStringList("MultiBar Swiped"));
    // The first list opened on "tournamentTextfield", this one opens on "description", the next in
    // the ring, although the swipes had ended on "bestWeeklyScore".
    game.screens->refreshPlayScreen(game.hub->session.pvpStatusArray);
    EXPECT_EQ(panel(), "description") << "the next list opens on another one";
}

TEST_F(HomeList, theWordsOfAnInvitationInviteToo) {
    for (const auto &[words, event] : {std::pair("Facebook friends", "Invite facebook friends on home screen clicked"),
                                       {"Twitter followers", "Invite twitter friends on home screen clicked"}}) {
        // A new list for each round, which also empties the events, so that exactly one is left to
        // compare.
        showMany(1);
        game.tap(*game.text(words));
        EXPECT_EQ(game.events(), QStringList(event));
    }
}

TEST_F(HomeList, leadsToTheWaysToFindAnOpponent) {
    showMany(2);
    game.tap(*game.text("Start a game"));
    game.tick();
    EXPECT_TRUE(says("New game"));
    EXPECT_FALSE(says("Players nearby")) << "the device can't find any";
    // Taken while the row of the Lumo friends is there. Without it the rows below move up by 100.
    const double place = placeOf("Random player").y();
    GameConstants::instance().isParlezoOut = false;
    game.screens->showCreateGameScreen(false);
    EXPECT_FALSE(says("Lumo friends"));
    EXPECT_EQ(placeOf("Random player").y(), place - 100);
    game.events();
    // Leaving without a choice is told as a cancel and leads home, where the screen is opened once
    // more to choose.
    game.tap("backButton");
    EXPECT_EQ(game.events().last(), "Create Pvp Cancel");
    EXPECT_TRUE(game.screens->isPlayScreen());
    game.tick();
    game.screens->showCreateGameScreen(false);
    game.tap(*game.text("Random player"));
    EXPECT_EQ(game.hub->quizController->dataOpponent["random"], 1);
}

TEST(HomeListPictures, canBeRead) {
    // Nine rounds, each with a stage and a server of its own, so nothing carries over on them.
    for (const QSize size : {QSize(640, 960), QSize(640, 1136), QSize(1536, 2048)})
        for (const char *locale : {"en", "de", "ja"}) {
            PlayerOnStage game(size);
            HttpServer people;
            const char *colors[]{"#FFB05C", "#6FC7CC", "#FFE27A", "#A8CC6F", "#9A9FE0", "#E08FB0"};
            const char *hairs[]{"#5A2E1C", "#C9793B", "#2A2130"};
            // Three colours of hair and a hat on every other head: i % 3 and i % 2 together give
            // six different people.
            for (int i = 0; i < 6; ++i)
                people.on("/" + QString::number(i), portrait(colors[i], hairs[i % 3], i % 2));
            const auto face = [&](int i) { return people.url("/" + QString::number(i)).toString(); };
            TranslationManager::importTextForLocale(locale);
            // A moment 225,429 seconds ahead, which is 2 days, 14 hours, 37 minutes and 9 seconds.
            ClockUIManager::instance().initClock(game.world.clock.wallTime() / 1000 + 225'429);
            // All five kinds of cells, with what needs the most room: a long name, 120 unread
            // messages, scores of two digits.
            game.hub->session.pvpStatusArray = std::make_shared<std::vector<std::shared_ptr<PvPStatus>>>(std::vector{
                challenge("Maya Antonia Lindqvist", "accept",
                          {{"opponentPictureUrl", face(0)}, {"opponentOnline", true}, {"chat", messages(2)}}),
                challenge("Tomás R.", "play",
                          {{"opponentPictureUrl", face(1)},
                           {"opponentOnline", true},
                           {"aWeeklyScore", 5},
                           {"bWeeklyScore", 4},
                           {"chat", messages(0)}}),
                challenge("ruth_on_reel_and_the_long_name", "play", {{"opponentPictureUrl", face(2)}}),
                challenge("Bao Nguyen", "nudge", {{"opponentPictureUrl", face(3)}, {"chat", messages(120)}}),
                challenge("Oskar W.", "waiting",
                          {{"opponentPictureUrl", face(4)}, {"aWeeklyScore", 16}, {"bWeeklyScore", 21}}),
                challenge("Nobody", "over"),
            });
            // Index 4 is Oskar. Whoever puts a challenge ahead of him has to change it.
            game.hub->session.pvpStatusArray->at(4)->hasVip = true;
            // Names a picture like "Home-de-1136-1" and expects the list of unreadable texts to be
            // empty.
            const auto save = [&](const char *what) {
                game.savePicture(QString("Home-%1-%2-%3").arg(locale).arg(size.height()).arg(what));
                EXPECT_EQ(unreadableTexts(*game.stage.root), "") << locale << ' ' << what;
            };
            // The places below are meant for a width of 640. On 1536 the unit is 2.4, so (200,
            // 700) becomes (480, 1680).
            const double unit = size.width() / 640.;

            game.hub->goBackToMenuWithoutRefresh();
            game.world.clock.advance(500);
            save("1");
            game.drag(QPointF(200, 700) * unit, QPointF(205, 300) * unit, 6);
            game.world.clock.advance(2000);
            // A stroke to the right, which uncovers the delete button of a cell that has one to
            // uncover.
            game.drag(QPointF(200, 400) * unit, QPointF(320, 400) * unit, 4);
            game.world.clock.advance(500);
            save("2-end");
            // Two hours ahead. The list is refreshed after it, so that the picture shows the
            // screen with this clock running.
            VipTimeUIManager::instance().initClock(game.world.clock.wallTime() / 1000 + 7200);
            game.screens->refreshPlayScreen(game.hub->session.pvpStatusArray);
            game.screens->showPvpListPullToRefresh();
            game.world.clock.advance(500);
            save("3-updating");
            game.screens->removePopup();
            game.screens->showCreateGameScreen(false);
            save("4-new");
            game.user->flags["StartTutorial"] = 1;
            game.hub->session.pvpStatusArray->clear();
            // The panel that the carousel opens on changes from one list to the next, so it is
            // fixed before the menu is shown.
            game.hub->multiBarController->forceHighScorePanel();
            game.hub->goBackToMenuWithoutRefresh();
            save("5-beginner");
            // Still no games, but without the beginner's flag, which gives another empty screen.
            game.user->flags = {};
            game.hub->goBackToMenuWithoutRefresh();
            game.world.clock.advance(500);
            save("6-empty");
        }
}
