/*
 * Checks which page follows a quiz for ordinary, paying and VIP players, and how the controller
 * picks playlists to offer. The fixture signs a player in, hands the game a page table in the
 * answer to the version request and starts the home screen. A test then calls play() to put a
 * finished quiz in place and next() to ask the controller for one page. What was shown is read
 * through shown(), which also empties the record, so an earlier page does not count twice.
 */
#include "logic/controller/InterstitialController.h"
#include "logic/challenges/SignedIn.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/interstitials/InterstitialsDefinition.h"
#include "logic/quiz/QuizManager.h"

#include <QJsonArray>

namespace {

// With an advertisement always at hand, a turn on which no page is due falls back to "ad" instead
// of going straight to the play screen.
struct LoadedAd final : AdManager {
    bool isInterstitialPreCached() const override { return true; }
};

// The offset of -1 makes "vip" due on the very first turn and then every four turns, while
// periodVip -1 keeps it from VIPs. With a period of 100, "ad" does not fall due within these
// tests, so seeing it means the fallback.
const QJsonArray PAGES{QJsonObject{{"id", "ad"}, {"period", 100}, {"periodVip", 100}},
                       QJsonObject{{"id", "vip"}, {"period", 4}, {"periodVip", -1}, {"offset", -1}}};

struct InterstitialControllerTest : SignedIn {
    InterstitialControllerTest() {
        game().adManager = std::make_shared<LoadedAd>();
        // Queued ahead of onStart(), so the pages are known when a test begins.
        server.next("/version/", [](QJsonObject answer) {
            answer["interstitials"] = PAGES;
            return HttpServer::Answer(answer);
        });
        game().homeRefresh->onStart();
        // Throws away what the start displayed, so the first next() sees its own page.
        shown();
    }
    void play(const QString &sponsor = {}) {
        QJsonObject quiz{
            {"createdBy", user().id}, {"currentState", "completed"}, {"playlistId", "1"}, {"playlistName", "Heists"}};
        if (!sponsor.isEmpty())
            quiz["interstitial"] = QJsonObject{{"ref", sponsor}};
        // The challenge is created on the first call and reused afterwards, so later quizzes
        // belong to the same one.
        game().quizManager = std::make_shared<QuizManager>(game(), std::make_shared<Quiz>(quiz, user().id),
                                                           challenge ? challenge : challenge = addChallenge("101"));
    }
    QString next() {
        controller().showInterstitial();
        // value(0) gives an empty string if nothing was shown, so a test fails on the comparison
        // rather than reading past the end.
        return shown().value(0);
    }
    void becomeVip(int seconds = 86400) {
        // The wall clock counts milliseconds, vipUntil seconds.
        server.state.player(user().id)->vipUntil = world.clock.wallTime() / 1000 + seconds;
        refresh();
        // A failed ASSERT leaves this helper, but not the test that called it.
        ASSERT_TRUE(game().isCurrentUserVip());
        shown();
    }
    InterstitialController &controller() { return *game().interstitialController; }
    std::shared_ptr<PvPStatus> challenge;
};

} // namespace

TEST_F(InterstitialControllerTest, eachKindOfPlayerSeesWhatIsMeantForThem) {
    play();
    EXPECT_EQ(next(), "vip");
    EXPECT_EQ(next(), "ad") << "nothing is due";
    user().cents = 1;
    EXPECT_EQ(next(), "showPlayScreen") << "who has paid sees no advertisement in between";
    user().cents = 0;
    becomeVip();
    // Four turns are one whole period of "vip", so it would turn up here if VIPs were given the
    // ordinary period.
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(next(), "showPlayScreen");
}

TEST_F(InterstitialControllerTest, theEndOfAVipStatusCountsBeforeThePlatformTellsOfIt) {
    const auto isScheduled = [] { return InterstitialManager::instance().isPossibleForNextInterstitial("vip"); };
    server.next("/platform/api/client/init", [this](QJsonObject answer) {
        QJsonObject users = answer["users"].toObject(), me = users[user().id].toObject(), vip = me["vip"].toObject();
        // Gives the end date a fraction of a second, which the game has to be able to read. The
        // objects taken out of the answer are copies, so each level is put back after the change.
        vip["endDate"] = vip["endDate"].toString() + ".5";
        me["vip"] = vip;
        users[user().id] = me;
        answer["users"] = users;
        return HttpServer::Answer(answer);
    });
    becomeVip(10);
    EXPECT_FALSE(isScheduled());
    // These are the ten seconds of the status. The clock alone makes the page possible again,
    // without another refresh().
    world.clock.advance(10'000);
    EXPECT_TRUE(isScheduled());
    // The same pages arriving again must be judged by the end date that has passed, not by the VIP
    // flag, which is still set.
    game().onCheckVersion({true, QJsonObject{{"interstitials", PAGES}}});
    EXPECT_TRUE(isScheduled());
    EXPECT_TRUE(game().isCurrentUserVip()) << "as far as the platform has told";
}

TEST_F(InterstitialControllerTest, aSponsorShowsAfterTheNewQuizOrTheOneBefore) {
    const auto lastEvent = [this] { return server.server.last("/game/campaign/featured-playlist/log-event/").fields; };
    play("cinema");
    EXPECT_EQ(next(), "showPlaylistInterstitial");
    EXPECT_TRUE(LogLines::lines.last().endsWith("Displaying interstitial for playlist: Heists"));
    EXPECT_EQ(lastEvent()["ref"], "cinema");
    EXPECT_EQ(lastEvent()["type"], "interView");

    play("popcorn");
    // Goes on without showing the page of "popcorn". The sponsor has to be kept until after the
    // next quiz, which has none of its own.
    controller().startNextQuiz();
    EXPECT_EQ(shown(), QStringList("showSelectGenreScreen"));
    play();
    EXPECT_EQ(next(), "showPlaylistInterstitial");
    EXPECT_EQ(lastEvent()["ref"], "popcorn");
    EXPECT_EQ(next(), "vip") << "only once";

    becomeVip();
    play("cinema");
    EXPECT_EQ(next(), "showPlayScreen");
}

TEST_F(InterstitialControllerTest, advertisesOnePlaylistAfterTheOther) {
    const QJsonArray playlists{QJsonObject{{"id", "1"}}, QJsonObject{{"id", "2"}}, QJsonObject{{"id", "3"}}};
    // Over three playlists, 4 wraps round to 4 % 3 = 1, which is "2". The next request gives "3".
    // The empty list gives "" and does not move the index, so the last request goes on with "1".
    InterstitialManager::instance().setAdvertisedPlaylistIndex(4);
    QStringList ids;
    for (const QJsonArray &sent : {playlists, playlists, QJsonArray(), playlists}) {
        server.next("/game/interstitial/playlists/", QJsonObject{{"playlists", sent}});
        controller().getAdvertisedPlaylist([&](const JsonReader &playlist) { ids << playlist.text("id"); });
        world.clock.advance(100);
    }
    EXPECT_EQ(ids, QStringList({"2", "3", "", "1"}));
    server.next("/game/interstitial/playlists/", "<html>");
    // An answer that is no JSON still reaches the callback, with an empty playlist.
    controller().getAdvertisedPlaylist([&](const JsonReader &playlist) { ids << playlist.text("id"); });
    EXPECT_EQ(shown(), QStringList()) << "an advertisement is worth no complaint";
    EXPECT_EQ(ids.last(), "");
}

TEST_F(InterstitialControllerTest, knowsWhenAnOfferMakesSense) {
    const auto addPlaylist = [this](const char *id, int price) {
        game().offers.allGenreList[id] = std::make_shared<Genre>(QJsonObject{{"playlistId", id}, {"price", price}});
    };
    user().setCash(100);
    EXPECT_FALSE(controller().userCanAffordAPlaylist());
    user().setCash(249);
    EXPECT_TRUE(controller().userCanAffordAPlaylist()) << "the usual price, before the shop was open";
    addPlaylist("1", 10); // owned
    addPlaylist("99", 300);
    // The playlist for 10 does not count because the player owns it, and 300 is more than 249. A
    // price equal to the cash, as in the next step, is enough.
    EXPECT_FALSE(controller().userCanAffordAPlaylist());
    addPlaylist("98", 249);
    EXPECT_TRUE(controller().userCanAffordAPlaylist());

    game().session.userConfig->newPlaylistsIds = QStringList{"98", "99"};
    EXPECT_TRUE(controller().userCanSeeNewPlaylists());
    // Fetching the new playlists is what marks them as seen, even if the callback ignores them.
    controller().getNewPlaylists([](const auto &) {});
    EXPECT_FALSE(controller().userCanSeeNewPlaylists());
}

TEST_F(InterstitialControllerTest, pagesThatThePlayerHasSeenKnowWhenToComeAgain) {
    constexpr double DAY = 86400;
    // Hides the fixture's shown() within this test. The timestamps are in seconds, and a negative
    // argument gives one in the future.
    const auto shown = [this](double secondsAgo) {
        return QJsonObject{{"lastTimestamp", double(world.clock.wallTime()) / 1000 - secondsAgo}};
    };
    // The limits are exclusive: three days are 259200 seconds, at which the friends page still
    // stays away, and one second later it may come. For inviteFriends the limit is the cap of 100
    // that is set below.
    const struct {
        QString id;
        QJsonObject history;
        bool isWelcome;
    } cases[]{
        {"tipShuffle", {}, true},
        {"tipShuffle", {{"tipShuffle", QJsonObject{{"lastDisplay", 1}}}}, true},
        {"tipShuffle", {{"tipShuffle", QJsonObject{{"lastDisplay", 2}}}}, false},
        {"facebookFriends2xCoins", {}, true},
        {"facebookFriends2xCoins", {{"facebookFriends2xCoins", shown(3 * DAY)}}, false},
        {"facebookFriends2xCoins", {{"facebookFriends2xCoins", shown(3 * DAY + 1)}}, true},
        {"facebookFriends2xCoins", {{"facebookFriends2xCoins", shown(-300 * DAY)}}, true}, // by a wrong clock
        {"inviteFriends", {{"inviteFriends", shown(100)}}, false},
        {"inviteFriends", {{"inviteFriends", shown(101)}}, true},
        {"followus", {{"didFollowUs", true}}, false},
        {"parlezoAd", {}, true},
        {"rateAppCustom", {}, false}, // no perfect quiz before it
    };
    GameConstants::instance().capForSameInterstitialTimeFrame = 100;
    // Kept in a variable because the iterators found in the loop point into it.
    const auto definitions = InterstitialsDefinition::getInterstitials();
    for (const auto &[id, history, isWelcome] : cases) {
        const auto definition = std::ranges::find(definitions, id, &Interstitial::id);
        EXPECT_EQ(definition->condition(history, id), isWelcome) << qPrintable(id);
    }
}
