/*
 * Drives the intro clip through LoadingQuizDisplay, frame by frame, from the empty scene to the
 * countdown and the opening of the quiz. The display works on the same GameIntro that stands on
 * the stage, so game.tick moves both on, and the tests read texts and frames back from the stage.
 * Requests for other screens end up in RecordedScreens, which lists their names instead of showing
 * them. A pending result screen and the countdown compete for the same scene, and several tests
 * settle which of them wins.
 */
#include "ui/screens/play/LoadingQuizDisplay.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/LoadingScreenData.h"
#include "logic/records/MasteryManager.h"
#include "PlayerOnStage.h"
#include "support/RecordedScreens.h"

#include <gtest/gtest.h>

namespace {

struct LoadingQuiz : testing::Test {
    std::shared_ptr<RecordedScreens> screens = std::make_shared<RecordedScreens>();
    PlayerOnStage game{{640, 960}, screens};
    std::shared_ptr<GameIntro> intro = Clips::make<GameIntro>("GameIntro");
    std::optional<LoadingQuizDisplay> display;

    LoadingQuiz() {
        // The hub gets its quiz manager before the display is built, with an empty quiz and a
        // fresh challenge, so that the scene starts without any data.
        game.hub->quizManager = std::make_shared<QuizManager>(*game.hub, std::make_shared<Quiz>(json("{}"), "7"),
                                                              std::make_shared<PvPStatus>());
        display.emplace(intro);
        game.stage.root->add(intro);
    }
    static LoadingScreenData data(const QString &playlist, const QString &sponsor = {}) {
        const auto challenge = std::make_shared<PvPStatus>();
        challenge->opponentName = "Maya L.";
        challenge->isOpponentOnline = true;
        LoadingScreenData data(challenge);
        data.genreName = playlist;
        data.sponsorPlaylistImageUrl = sponsor;
        return data;
    }
    int frameOf(const QByteArray &part) const { return dynamic_cast<Clip *>(game.find(part))->currentFrame(); }
};

} // namespace

TEST_F(LoadingQuiz, fillsUpAsTheDataComes) {
    EXPECT_EQ(game.said("genreName.textfield"), "?");
    LoadingScreenData first = data("Rainy Sunday Classics");
    first.userMastery = MasteryManager::getMasteryFromXp(30);
    display->setDisplayData(first);
    LoadingScreenData second = data("Another");
    second.userMastery = MasteryManager::getMasteryFromXp(500);
    // The first data brought no mastery for the opponent, so this one is still taken: 6 XP give
    // level 1. The user's 500 XP come too late, and the level stays at the 2 that 30 XP gave.
    second.opponentMastery = MasteryManager::getMasteryFromXp(6);
    display->setDisplayData(second);
    game.tick(28);
    EXPECT_TRUE(display->updateLoadingCount(3));
    game.savePicture("LoadingQuizDisplay");
    EXPECT_EQ(game.said("genreName.textfield"), "Rainy Sunday Classics") << "what was told first stays";
    EXPECT_EQ(display->userMastery->level, 2);
    EXPECT_EQ(display->opponentMastery->level, 1);
    EXPECT_EQ(game.said("friendsName"), "Maya L.");
    EXPECT_EQ(frameOf("friendsPanel.online"), 1);
    // The wheel stands one frame ahead of the count: 3 films loaded show frame 4.
    EXPECT_EQ(frameOf("loadingWheel"), 4);
}

TEST_F(LoadingQuiz, cutsAPlaylistThatIsTooLongForItsSign) {
    display->setDisplayData(data("The Longest Name of a Playlist in All the World"));
    const Text &sign = *dynamic_cast<Text *>(game.find("genreName.textfield"));
    EXPECT_TRUE(sign.text().endsWith("..."));
    EXPECT_LE(sign.textWidth(), sign.width());
}

TEST_F(LoadingQuiz, countsDownOnceAndInTime) {
    // Both rounds must take the same number of frames, with and without a sponsor's picture. The
    // second address points to port 1 of this machine, so the countdown is not to depend on a
    // picture that arrives.
    for (const QString &sponsor : {QString(), QString("http://127.0.0.1:1/sponsor.png")}) {
        game.stage.root->removeChildren();
        game.sounds.names.clear();
        // The fixture's intro and display are replaced in each round, because a scene that has
        // counted down cannot show that the next one starts from its beginning.
        intro = Clips::make<GameIntro>("GameIntro");
        display.emplace(intro);
        game.stage.root->add(intro);
        display->setDisplayData(data("Rainy Sunday Classics"));
        game.tick(15);
        display->setDisplayData(data("Rainy Sunday Classics", sponsor));
        game.tick(20);
        display->startLoadingCount();
        bool isReady = false;
        intro->on("QuizReady", [&] { isReady = true; });
        // The countdown takes exactly 77 frames: after 76 QuizReady has not been sent, and the
        // next tick sends it.
        game.tick(76);
        EXPECT_FALSE(isReady);
        game.tick();
        EXPECT_TRUE(isReady);
        EXPECT_EQ(game.sounds.names, QStringList({"countDown", "countDown", "countDown"}));
        // The exchange also empties the list, so the second round does not find the screen of the
        // first.
        EXPECT_EQ(std::exchange(screens->shown, {}), QStringList("showQuizScreen"));
        display->startLoadingEndAnimation();
        game.tick(20);
        EXPECT_FALSE(game.find("genreName")->isShown());
        EXPECT_EQ(intro->currentFrame(), 120);
    }
}

TEST_F(LoadingQuiz, aResultThatIsToBeSeenFirstWaitsForTheScene) {
    EXPECT_FALSE(display->willDisplayPreviousScreen());
    display->waitForLoadingDoneToDisplayResultScreen();
    game.tick(10); // the curtain closes
    EXPECT_EQ(std::exchange(screens->shown, {}), QStringList("showResultScreen")) << "the scene was complete";
    EXPECT_TRUE(display->updateLoadingCount(1));
    // Asked a second time, now with a film already counted. While the result is pending,
    // updateLoadingCount returns false and willDisplayPreviousScreen true; the screen itself
    // follows after the 10 frames of the curtain.
    display->waitForLoadingDoneToDisplayResultScreen();
    EXPECT_FALSE(display->updateLoadingCount(2)) << "no film is needed yet";
    EXPECT_EQ(screens->shown, QStringList());
    EXPECT_TRUE(display->willDisplayPreviousScreen());
    game.tick(10);
    EXPECT_EQ(screens->shown, QStringList("showResultScreen"));
}

TEST_F(LoadingQuiz, doesNotCountDownBehindAClosingCurtain) {
    game.tick(28);
    EXPECT_FALSE(display->willDisplayPreviousScreen());
    display->waitForLoadingDoneToDisplayResultScreen();
    // Two of the curtain's 10 frames have passed when the count is asked for, and 8 more complete
    // it. The request must neither move the intro on to its countdown, nor make a sound, nor keep
    // the result from being shown.
    game.tick(2);
    display->startLoadingCount(); // the last film has come
    EXPECT_LT(intro->currentFrame(), 15);
    game.tick(8);
    EXPECT_EQ(screens->shown, QStringList("showResultScreen"));
    EXPECT_EQ(game.sounds.names, QStringList());
}

TEST_F(LoadingQuiz, mayBeLeftAtAnyMoment) {
    for (const int moment : {0, 10, 30, 60, 100}) {
        display->startLoadingCount();
        game.tick(moment);
        game.stage.root->removeChildren();
        display.reset();
        // There is nothing to compare here: the test passes if no callback reaches the destroyed
        // display. The fixture still holds the intro during these 100 frames, so the clip outlives
        // its display.
        game.tick(100);
        intro = Clips::make<GameIntro>("GameIntro");
        display.emplace(intro);
        game.stage.root->add(intro);
    }
}
