/*
 * Tests several small controllers, each through its public calls: tutorial, likes, friends, weekly
 * tournament, home panels and reminders. The fixture puts a recorder in the place of the
 * notification manager, so the tests can read which reminders were set and cancelled without a
 * device.
 */
#include "logic/challenges/SignedIn.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/LocalRetentionController.h"
#include "logic/controller/MultiBarController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/TutorialController.h"
#include "logic/controller/WeeklyTournamentController.h"
#include "logic/records/Movie.h"

namespace {

struct Notices final : IPushNotificationManager {
    std::vector<std::pair<int, qint64>> sent; // id and time
    QList<int> cancelled;
    void sendLocalNotification(const QString &, qint64 time, Recurrence, int id) override {
        sent.emplace_back(id, time);
    }
    void cancelLocalNotification(int id) override { cancelled << id; }
};

struct SmallControllersTest : SignedIn {
    SmallControllersTest() { game().pushNotificationManager = notices; }
    const std::shared_ptr<Notices> notices = std::make_shared<Notices>();
};

} // namespace

TEST_F(SmallControllersTest, theFirstTenQuizzesAreTheTutorial) {
    const TutorialController &tutorial = *game().tutorialController;
    user().flags = {};
    EXPECT_FALSE(tutorial.isInTutorialMode());
    // A value of 0 is enough to switch the tutorial on. Turns are counted from 0, so 9 is the
    // tenth and last quiz of the tutorial and 10 is past it.
    user().flags = {{"StartTutorial", 0}};
    user().tutorialTurnCount = 0;
    EXPECT_TRUE(tutorial.isFirstTimeUser());
    user().tutorialTurnCount = 9;
    EXPECT_TRUE(tutorial.isInTutorialMode());
    EXPECT_FALSE(tutorial.isFirstTimeUser());
    user().tutorialTurnCount = 10;
    EXPECT_FALSE(tutorial.isInTutorialMode());
}

TEST_F(SmallControllersTest, filmsCanBeLikedWhateverTheServerTellsOfTheirLikes) {
    ShareController &likes = *game().shareController;
    bool isAnswered = false;
    // Queues one answer, asks about film 12, and tells whether the callback ran. The exchange
    // resets the flag, so the second question cannot pass on the success of the first.
    const auto ask = [&](const QJsonObject &answer) {
        server.next("/game/user/likes/is-liking/", answer);
        likes.isLiked({std::make_shared<Movie>(QJsonObject{{"id", "12"}})}, "8");
        likes.isLikedDataReady([&](const IsLikedSearchResults &) { isAnswered = true; });
        world.clock.advance(1000);
        return std::exchange(isAnswered, false);
    };
    EXPECT_TRUE(ask({}));
    EXPECT_TRUE(ask({{"error", "AnyError"}}));
}

TEST_F(SmallControllersTest, friendsWhomOnlyThePlatformKnowsByNameHaveTheirPlaceInTheAlphabet) {
    struct Network final : IFacebook {
        Future<QJsonObject> getFriends() override {
            const QJsonArray people{QJsonObject{{"id", "1"}}, QJsonObject{{"id", "2"}, {"first_name", "Bea"}},
                                    QJsonObject{{"id", "3"}}};
            return Future<QJsonObject>::completed({{"data", people}});
        }
        Future<QJsonObject> getInvitableFriends() override {
            return Future<QJsonObject>::completed({{"data", QJsonArray()}});
        }
    };
    game().facebookInterface = std::make_shared<Network>();
    game().session.lumoContacts = {JsonReader(QJsonObject{{"facebookId", "3"}, {"firstName", "Ann"}})};
    game().friendsController->loadFacebookFriends();
    QStringList names;
    for (const auto &person : *game().session.friendsArray)
        names << person->firstName;
    // The platform names only Bea; the contacts supply Ann for id 3. Id 1 stays without a name and
    // goes last, where plain string order would put the empty name first.
    EXPECT_EQ(names, QStringList({"Ann", "Bea", ""}));
}

TEST_F(SmallControllersTest, theWeekEndsOnceAndCallsThePlayerBack) {
    WeeklyTournamentController &week = *game().weeklyTournamentController;
    const qint64 end = world.clock.wallTime() / 1000 + 100;
    week.setWeeklyScoreResetTimestamp(end);
    // The same end is set twice on purpose: only one reminder may be sent. It may come at the end
    // or up to ten minutes later, but not before.
    week.setWeeklyScoreResetTimestamp(end);
    ASSERT_EQ(notices->sent.size(), 1);
    EXPECT_GE(notices->sent[0].second, end);
    EXPECT_LT(notices->sent[0].second, end + 600);
    // The end is given in seconds and the clock in milliseconds. At 999 ms past it the tournament
    // still runs; one full second past it is over.
    world.clock.setWallTime(end * 1000 + 999);
    EXPECT_FALSE(week.hasReachedEndTournament());
    world.clock.setWallTime(end * 1000 + 1000);
    EXPECT_TRUE(week.hasReachedEndTournament());
}

TEST_F(SmallControllersTest, theHomeListOpensOnAnotherPanelEachTime) {
    MultiBarController &bar = *game().multiBarController;
    QStringList panels{bar.getPanelNameToShow(), bar.getPanelNameToShow()};
    // Forcing twice shows the panel once. The usual turn then goes on with WeeklyTournamentPanel,
    // as if HighScore had not taken a place in it.
    bar.forceHighScorePanel();
    bar.forceHighScorePanel();
    panels << bar.getPanelNameToShow() << bar.getPanelNameToShow();
    EXPECT_EQ(panels, QStringList({"WeeklyTournamentPanel", "CrossPromoPanel", "HighScore", "WeeklyTournamentPanel"}));
}

TEST_F(SmallControllersTest, anEngagedPlayerIsNotCalledBack) {
    game().localRetentionController->setupRetention();
    game().localRetentionController->setupRetention();
    EXPECT_EQ(notices->sent.size(), 4);
    // A new controller stands for the app after a restart. It has set up nothing itself, yet must
    // cancel the four reminders of the first one, and its second call must not cancel them again.
    LocalRetentionController afterRestart(game());
    afterRestart.cancelRetention();
    afterRestart.cancelRetention();
    EXPECT_EQ(notices->cancelled, QList({1000, 1001, 1002, 1003}));
}
