/*
 * Opens the profile, big-picture, new-challenge and best-matches screens on a simulated stage and
 * checks which parts they show and where taps lead. PeopleOnStage signs in a known player and
 * builds profiles, challenges and opponents, mostly from JSON. A test hands these to the hub's
 * profileScreens, lets ticks or waited time pass, then looks nodes up by name or text. Challenges
 * also go into the shared session and details into the profile proxy, so records have to be built
 * before the screen that draws them is opened. Translations and the best-matches clock are set
 * through static access, outside the stage object.
 */
#include "logic/controller/ProfileController.h"
#include "logic/controller/QuizController.h"
#include "logic/records/OpponentDetails.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IProfileScreens.h"
#include "logic/texts/TranslationManager.h"
#include "logic/values/BestMatchesClockUIManager.h"
#include "platform/clips/Clip.h"
#include "PlayerOnStage.h"
#include "support/unreadableTexts.h"
#include "ui/screens/people/NewChallengeDetailsScreen.h"
#include "ui/screens/people/ProfileScreen.h"

#include <gtest/gtest.h>
#include <QJsonArray>

namespace {

struct PeopleOnStage : PlayerOnStage {
    explicit PeopleOnStage(QSize size = {640, 960})
        : PlayerOnStage(size) {
        // The big-picture test depends on this id: a picture with the id "1" is the player's own
        // and offers no report button.
        user->facebookId = "1";
        user->login = "robin_at_nine";
        // The shuffle test counts down from this stock and expects 2 after one shuffle.
        user->setPowerups(3);
    }

    IProfileScreens &open() const { return hub->profileScreens; }
    // With 12 opponents and 38 liked films.
    std::shared_ptr<ProfileDetails> profile(const QString &id, const QJsonObject &changes = {}) const {
        QJsonArray opponents, likes;
        for (int i = 0; i < 12; ++i)
            opponents << QJsonObject{{"id", QString::number(100 + i)}};
        for (int i = 0; i < 38; ++i)
            likes << QString::number(i);
        QJsonObject record{{"id", id},
                           {"name", "Maya L."},
                           {"fuid", "555"},
                           {"location", QJsonObject{{"city", "Marrow Bay"}}},
                           {"description", "I never miss a film with a train in it."},
                           {"onlineStatus", QJsonObject{{"isOnline", true}}},
                           {"acceptanceRate", 2.5},
                           {"musicCompatibility", 84},
                           {"opponents", opponents},
                           {"likes", likes},
                           {"playlists", QJsonArray{QJsonObject{{"id", "1"}}}},
                           {"achievements", QJsonArray{QJsonObject{{"completed", true}}, QJsonObject()}},
                           {"highScore", 3120},
                           {"weeklyHighScore", 870}};
        // A change replaces the whole value under its top-level key; nothing is merged. Passing
        // onlineStatus with just lastOnline therefore also drops isOnline, which the last-seen
        // test needs in order to get an offline player.
        for (auto change = changes.begin(); change != changes.end(); ++change)
            record[change.key()] = change.value();
        return std::make_shared<ProfileDetails>(JsonReader(record), user->id);
    }
    // Each call appends another entry to the session's array, even for an opponent who already has
    // one. The returned pointer is the same object the session holds, so a later edit, such as
    // setting deleterId, shows in both.
    std::shared_ptr<PvPStatus> challenge(const QString &opponentId, bool isUserTurn = true) const {
        const auto status = std::make_shared<PvPStatus>();
        status->opponentId = opponentId;
        status->opponentName = "Maya L.";
        status->opponentFacebookId = "555";
        status->quiz =
            std::make_shared<Quiz>(json(R"({"id": "1", "playlistName": "Rainy Sunday Classics"})"), user->id);
        // The completed state is what makes it the player's turn: with it offerWhatFitsThePlayer
        // expects playInteraction, without it just chatStatsInteraction.
        if (isUserTurn)
            status->setCompletedState();
        hub->session.pvpStatusArray->push_back(status);
        return status;
    }
    // The details go into the proxy first because showProfileScreen itself receives only an id and
    // the challenge. A null status stands for having no challenge with that person.
    void show(const std::shared_ptr<ProfileDetails> &details, const std::shared_ptr<PvPStatus> &status = {}) {
        hub->profileProxy.setProfileDetails(details);
        open().showProfileScreen({details->id}, status);
        tick(2);
    }
    // The first record is full and has five playlists, while the other two have hardly more than a
    // name, so pages with missing fields are drawn as well. Ids run from 21 to 23, and the shuffle
    // test finds the middle page by the name Ben Okafor.
    static OpponentList opponents() {
        const auto list = emptyList<OpponentDetails>();
        for (const char *record : {R"({"id": "21", "name": "Greta Holm", "city": "Lantern Hill", "isVip": true,
                 "musicCompatibility": 92, "playlists": [
                     {"id": "1", "playlistName": "Rainy Sunday Classics", "level": 400},
                     {"id": "2", "playlistName": "Rockets & Robots", "level": 200},
                     {"id": "3", "playlistName": "Castles in the Fog", "level": 90},
                     {"id": "4", "playlistName": "Heists & Hairdos", "level": 40},
                     {"id": "5", "playlistName": "One too many", "level": 1}]})",
                                   R"({"id": "22", "name": "Ben Okafor"})", R"({"id": "23", "name": "Jim"})"})
            list->push_back(std::make_shared<OpponentDetails>(json(record)));
        return list;
    }
    // The result of find is dereferenced, so this suits parts that are present but may be hidden.
    // For a part that may not exist at all, compare child() with nullptr, as the report button
    // test does.
    bool isShown(const QByteArray &part) const { return find(part)->isShown(); }
    template <class T> bool isOn() const { return screens->current<T>() != nullptr; }
    // There is no server, of which the player is told now and then.
    void tapAlone(const QByteArray &part) {
        wait(1000);
        // The order matters: the wait gives the popup time to come up, and it has to be gone
        // before the tap or it could catch the tap meant for the control.
        screens->removePopup();
        tap(part);
    }
    // Gives the opacity of the page dots in child order. The current page has 1 and the others
    // 0.5, so the second of three pages reads 0.5, 1, 0.5.
    QList<double> dots() const {
        QList<double> dots;
        for (const NodePtr &dot : find("dots")->children())
            dots << dot->alpha;
        return dots;
    }
};

// Google Test builds a new fixture object for each test, so challenges pushed into one session do
// not turn up in the next test.
struct ProfileScreensTest : testing::Test {
    PeopleOnStage game;
};

} // namespace

// The stage size differs from case to case, so each builds its own stage instead of using the
// fixture. German runs on two sizes, and the width in the picture's name keeps them apart:
// Profile-de-640 and Profile-de-1536.
TEST(ProfileScreens, fitOnStagesInOtherLanguages) {
    const std::pair<const char *, QSize> cases[]{
        {"en", {640, 960}}, {"de", {640, 960}}, {"ja", {640, 960}}, {"de", {1536, 2048}}};
    for (const auto &[language, size] : cases) {
        PeopleOnStage game(size);
        TranslationManager::importTextForLocale(language);
        const auto check = [&](const char *screen) {
            const QString name = QString("%1-%2-%3").arg(screen).arg(language).arg(size.width());
            game.wait(600);
            game.screens->removePopup();
            game.savePicture(name);
            EXPECT_EQ(unreadableTexts(*game.stage.root), "") << qPrintable(name);
        };
        game.show(game.profile("9"), game.challenge("9"));
        check("Profile");
        game.show(game.profile("10"));
        // Dragging upwards brings the lower part of the profile into the picture, from y 860 to
        // 100 on the 960 high stage. The dot in 100. keeps the coordinate a floating-point value,
        // since braces do not let a non-constant int narrow to one.
        game.drag({300, size.height() - 100.}, {300, 100}, 5);
        game.wait(3000);
        check("Profile-new");
        game.show(game.profile(game.user->id, {{"likes", QJsonArray()}}));
        check("Profile-own");
        game.open().showProfileBigPicture("555");
        check("BigPicture");
        const auto challenges = emptyList<PvPStatus>();
        for (const char *id : {"31", "32", "33"})
            challenges->push_back(game.challenge(id));
        game.open().showNewChallengeDetailsScreen(game.opponents(), challenges, false);
        check("NewChallenge");
        // The clock takes seconds while wallTime counts milliseconds, hence the division. 42127
        // seconds ahead leaves 11 hours, 42 minutes and 7 seconds to count down.
        BestMatchesClockUIManager::instance().initClock(game.world.clock.wallTime() / 1000 + 42127);
        game.open().showBestMatchesScreen(game.opponents(), 0);
        check("BestMatches");
        game.tap("refreshButton");
        check("BestMatches-shuffle");
        game.open().showBestMatchesScreen(emptyList<OpponentDetails>(), 0);
        check("BestMatches-none");
    }
}

TEST_F(ProfileScreensTest, offerWhatFitsThePlayer) {
    // All records are built before the first case is shown, so the session holds three challenges
    // with opponent 9 throughout. The cases differ by the status handed to show. A deleterId equal
    // to the opponent's id is what brings up gameOver.
    const auto lost = game.challenge("9");
    lost->deleterId = "9";
    const auto unwilling = game.profile("9", {{"canBeChallenged", false}});
    // A challenge that is already running outranks canBeChallenged: the unwilling player is
    // notAvailable without one, yet can be played against with one.
    const std::tuple<std::shared_ptr<ProfileDetails>, std::shared_ptr<PvPStatus>, QByteArrayList> cases[]{
        {game.profile(game.user->id), nullptr, {"shareInteraction"}},
        {game.profile("9"), nullptr, {"challengeInteraction"}},
        {unwilling, nullptr, {"notAvailable"}},
        {unwilling, game.challenge("9"), {"playInteraction", "chatStatsInteraction"}},
        {game.profile("9"), game.challenge("9", false), {"chatStatsInteraction"}},
        {game.profile("9"), lost, {"gameOver", "chatStatsInteraction"}},
    };
    for (const auto &[details, status, expected] : cases) {
        game.show(details, status);
        QByteArrayList shown;
        // The lists are compared in order, so the expected names have to follow the order of this
        // loop, for example gameOver before chatStatsInteraction.
        for (const char *block : {"shareInteraction", "playInteraction", "gameOver", "notAvailable",
                                  "chatStatsInteraction", "challengeInteraction"})
            if (game.isShown(block))
                shown << block;
        EXPECT_EQ(shown, expected);
        EXPECT_EQ(game.isShown("musicCompatibility"), details->id != game.user->id);
        EXPECT_EQ(game.isShown("editButton"), details->id == game.user->id);
    }
}

TEST_F(ProfileScreensTest, tellWhenAPlayerWasLastSeen) {
    constexpr qint64 A_MINUTE = 60, AN_HOUR = 60 * A_MINUTE;
    // The cases sit at the edges of the rounding. 90 minutes and a second is just over 1.5 hours
    // and reads as 2 hours; a second less than 36 hours is just under 1.5 days and reads as 1 day.
    // Exactly 59 minutes already counts as an hour, and a time 10 seconds in the future still
    // reads as 1 minute ago.
    const std::pair<qint64, const char *> cases[]{
        {-10, "Last seen 1 minute ago"},           {59 * A_MINUTE - 1, "Last seen 59 minutes ago"},
        {59 * A_MINUTE, "Last seen 1 hour ago"},   {90 * A_MINUTE + 1, "Last seen 2 hours ago"},
        {36 * AN_HOUR - 1, "Last seen 1 day ago"}, {7 * 24 * AN_HOUR, "Last seen more than a week ago"},
    };
    for (const auto &[ago, expected] : cases) {
        // lastOnline is in seconds, so the milliseconds of the stage's clock are divided before
        // the age is taken off.
        const qint64 then = game.world.clock.wallTime() / 1000 - ago;
        game.show(game.profile("9", {{"onlineStatus", QJsonObject{{"lastOnline", then}}}}));
        EXPECT_EQ(game.said("onlineDescription"), expected);
    }
}

TEST_F(ProfileScreensTest, eachControlOfAProfileLeadsOnAndBack) {
    // This screen lies beneath the profile, so that the back button has somewhere known to return
    // to.
    game.screens->replaceScreen<Elsewhere>();
    game.show(game.profile("9"), game.challenge("9"));
    // Compares all texts on the stage before and after the tap, which notices a popup as well as a
    // new screen. The ASSERT inside leaves just this lambda; the test itself carries on with the
    // next control.
    const auto leadsOn = [&](const char *control) {
        const QStringList before = game.textsIn(game.stage.root);
        game.tapAlone(control);
        EXPECT_NE(game.textsIn(game.stage.root), before) << control;
        game.screens->removePopup();
        // A control that opened only a popup leaves the profile current, and going back then would
        // leave the profile itself.
        if (!game.isOn<ProfileScreen>())
            game.screens->showPreviousScreen();
        ASSERT_TRUE(game.isOn<ProfileScreen>()) << control;
        EXPECT_EQ(game.said("opponents.amount"), "12") << "it is drawn again from what was known";
    };
    for (const char *control : {"chatButton", "statsButton", "picture", "musicCompatibility", "opponents"})
        leadsOn(control);
    game.tapAlone("backButton");
    EXPECT_TRUE(game.isOn<Elsewhere>());
    game.show(game.profile("9"), game.challenge("9"));
    game.tapAlone("playButton");
    EXPECT_FALSE(game.isOn<ProfileScreen>());

    game.show(game.profile("9", {{"likes", QJsonArray()}}));
    game.drag({300, 900}, {300, 100}, 5);
    game.wait(3000);
    EXPECT_FALSE(game.isShown("likes"));
    for (const char *control : {"noLikes", "playlists", "achievements"}) {
        leadsOn(control);
        // The profile was drawn anew on the return, so its lower controls have to be dragged into
        // reach again before the next one is tapped.
        game.drag({300, 900}, {300, 100}, 5);
        game.wait(3000);
    }
    EXPECT_EQ(game.said("scoreTextfield"), "3120");
    // A tap switches from the overall high score, 3120, to the weekly one, 870.
    game.tapAlone("highScore");
    EXPECT_EQ(game.said("scoreTextfield"), "870");
}

TEST_F(ProfileScreensTest, aLateProfileOfSomebodyElseIsLeftAlone) {
    // Opened with nothing but an id, the profile keeps its activity part hidden until details with
    // the same id arrive.
    game.open().showProfileScreen({"9"}, game.challenge("9"));
    game.open().updateProfileScreen(game.profile("8"));
    EXPECT_FALSE(game.isShown("activity"));
    game.open().updateProfileScreen(game.profile("9"));
    EXPECT_TRUE(game.isShown("activity"));

    // Here only the Facebook id is known, so the answer is matched by its fuid. Profile 8 has the
    // fuid 555 by default and is ignored; with 444 the same id 8 is accepted.
    game.open().showProfileScreen({.profileFbId = "444"}, {});
    game.open().updateProfileScreen(game.profile("8"));
    EXPECT_FALSE(game.isShown("activity"));
    game.open().updateProfileScreen(game.profile("8", {{"fuid", "444"}}));
    EXPECT_TRUE(game.isShown("activity"));
}

TEST_F(ProfileScreensTest, onlyPicturesOfOthersCanBeReported) {
    // Only the first element names its type. The list takes pair of const char * and bool from it,
    // and the braced elements after it convert to that.
    for (const auto &[facebookId, canBeReported] : {std::pair("", false), {"1", false}, {"555", true}}) {
        game.open().showProfileBigPicture(facebookId);
        EXPECT_EQ(game.screens->current<Screen>()->child("reportButton") != nullptr, canBeReported) << facebookId;
    }
}

TEST_F(ProfileScreensTest, newChallengesHaveAPageEach) {
    const auto challenges = emptyList<PvPStatus>();
    const auto opponents = game.opponents();
    // Without any opponents and challenges the call opens no screen at all.
    game.open().showNewChallengeDetailsScreen(emptyList<OpponentDetails>(), challenges, true);
    EXPECT_FALSE(game.isOn<NewChallengeDetailsScreen>());
    for (const auto &opponent : *opponents)
        challenges->push_back(game.challenge(opponent->id));
    game.open().showNewChallengeDetailsScreen(opponents, challenges, false);
    EXPECT_EQ(game.dots(), QList<double>({1, 0.5, 0.5}));
    // A drag to the left turns to the next page, and the ticks let it settle before the dots are
    // read.
    game.drag({500, 300}, {100, 300}, 4);
    game.tick(40);
    EXPECT_EQ(game.dots(), QList<double>({0.5, 1, 0.5}));
    game.tap("closeButton");
    EXPECT_TRUE(game.screens->isPlayScreen());
}

TEST_F(ProfileScreensTest, aTapAnywhereAcceptsTheFirstOfNewChallenges) {
    const auto challenges = emptyList<PvPStatus>();
    const auto opponents = game.opponents();
    for (const auto &opponent : *opponents)
        challenges->push_back(game.challenge(opponent->id, false));
    game.open().showNewChallengeDetailsScreen(opponents, challenges, true);
    game.drag({500, 300}, {100, 300}, 4);
    game.tick(40);
    ASSERT_TRUE(game.isOn<NewChallengeDetailsScreen>()) << "the player has looked at the next one";
    // Pressed and released on the stage itself, not on a named node, because any place has to
    // accept. The second page is in view, yet the challenge taken up is that of the first
    // opponent.
    game.touches.press({320, 600});
    game.touches.release({320, 600});
    EXPECT_EQ(game.hub->quizController->dataOpponent["opponentId"], opponents->front()->id);
}

TEST_F(ProfileScreensTest, aShuffledMatchIsLookedForLongEnoughToBeRead) {
    const auto matches = game.opponents();
    game.hub->matchProxy.bestMatchesDetails = matches;
    game.open().showBestMatchesScreen(matches, 1);
    EXPECT_EQ(game.dots(), QList<double>({0.5, 1, 0.5}));
    // Either text counts as searching, so the check does not depend on which one is up.
    const auto isSearching = [&] { return game.says("Counting the stars") || game.says("Looking along the rows"); };
    const auto shuffle = [&] {
        // Climbs from the name to its page and looks for the buttons in there, so that those of
        // another page are not tapped. The three steps mirror the nesting of the page and have to
        // change along with it.
        auto *const page = game.text("Ben Okafor")->parent()->parent()->parent();
        game.tap(*page->child("refreshButton"));
        game.tap(*page->child("shuffleButton"));
    };
    shuffle();
    game.savePicture("BestMatches-search");
    EXPECT_EQ(game.user->powerups(), 2);
    // The answer comes at once, but the search text has to stay: it is still up after 3900 and
    // gone 200 later, so the shortest search ends between 3900 and 4100.
    game.open().updateBestMatchesList(matches, matches);
    game.wait(3900);
    EXPECT_TRUE(isSearching());
    game.wait(200);
    EXPECT_FALSE(isSearching());
    EXPECT_EQ(game.dots(), QList<double>({0.5, 1, 0.5}));

    // With no powerups left, the same two taps must not start a search.
    game.user->setPowerups(0);
    game.screens->removePopup();
    shuffle();
    EXPECT_FALSE(isSearching());
}
