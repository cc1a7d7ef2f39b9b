/*
 * Checks what leaves the game when a player shares something: mails, texts for other networks, and
 * actions and likes on a social network. Mails are caught as addresses on their way to the mail
 * program, and an IFacebook that writes down its calls replaces the game's own before each test.
 * Likes also pass through the backend, so their answers need waiting for. The last test counts
 * turns to see when the game may ask for permission to publish.
 */
#include "logic/controller/ShareController.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/IScreenManager.h"
#include "logic/records/Genre.h"
#include "main/PlayedGame.h"
#include "platform/device/AddressGate.h"
#include "platform/device/DeviceFacts.h"

#include <gtest/gtest.h>

namespace {

// Somebody is signed in there.
struct Network final : IFacebook {
    QStringList actions, unliked;
    // Holds the parameters of the latest action only, so a test looks at them before it shares
    // again.
    QJsonObject last;
    // By default a like succeeds at once with an empty object. A test can put in a failure to see
    // what the game reads from it.
    Future<QJsonObject> likeAnswer = Future<QJsonObject>::completed();

    bool isLogIn() const override { return true; }
    void postOGAction(const QString &action, const QJsonObject &parameters) override {
        actions << action;
        last = parameters;
    }
    Future<QJsonObject> likeOnFacebookAction(const QJsonObject &) override { return likeAnswer; }
    void unlikeOnFacebookAction(const QString &likeId) override { unliked << likeId; }
};

struct ShareTest : testing::Test {
    backend::Backend server;
    PlayedGame game{server};
    ShareController &share = *Game::instance().shareController;
    const std::shared_ptr<Network> network = std::make_shared<Network>();
    // The title has characters with a meaning in HTML and in addresses, and the director's field
    // names two people, which the texts have to take apart.
    const std::shared_ptr<const Movie> movie = std::make_shared<Movie>(JsonReader(
        QJsonObject{{"id", "m1"}, {"title", "Salt & <Pepper>"}, {"director", "Aa Bb and Cc Dd"}, {"year", 1999}}));

    // Runs after the members are built, so both the game and the network exist by now.
    ShareTest() { Game::instance().facebookInterface = network; }
    // What the mail program is given.
    static QString mailed(const std::function<void()> &send) {
        // Stays empty if nothing is opened. The opener writes to this local, so send has to open
        // its address before it returns.
        QString address;
        AddressGate::instance().opener = [&](const QUrl &url) { address = url.toString(QUrl::FullyEncoded); };
        send();
        return address;
    }
};

} // namespace

TEST_F(ShareTest, aRecipientCannotChangeTheMail) {
    const QString mail = mailed([this] { share.sendShareInfoEmail("a@x.org?bcc=b@x.org&body=no"); });
    // The "?" and "&" of the recipient are encoded, which makes them part of the name. Left as
    // they are, they would add a bcc and a body to the mail.
    EXPECT_TRUE(mail.startsWith("mailto:a@x.org%3Fbcc%3Db@x.org%26body%3Dno?subject="));
}

TEST_F(ShareTest, aFilmIsMailedAsTextOrAsAPage) {
    const auto body = [&] {
        const QString mail = mailed([this] { share.sendShareMovieEmail(*movie); });
        // Cut first and decoded afterwards: the "&" of the title is still encoded at the cut and
        // can't be taken for the start of another field.
        return QUrl::fromPercentEncoding(mail.section("&body=", 1).toUtf8());
    };
    EXPECT_TRUE(body().contains("Salt & <Pepper> by Aa Bb and Cc Dd"));
    // Switches the mail from plain text to a page, in which the same title has to be escaped.
    DeviceFacts::instance().manufacturer = "iOS";
    EXPECT_TRUE(body().contains("<b>Salt &amp; &lt;Pepper&gt; (1999)</b>"));
}

TEST_F(ShareTest, textsAreFilledIn) {
    // The two directors, joined by "and", become two handles without blanks.
    EXPECT_TRUE(share.getShareMovieTwitterMessage(*movie).contains("@AaBb, @CcDd"));
    EXPECT_TRUE(share.getShareMoviePinterest(*movie).contains("Aa Bb and Cc Dd"));
    const QString week = share.getDescriptionForWeeklyTournamentOnFb(12, 5, 3);
    // The losses are worked out from the other numbers: 5 opponents less 3 beaten leaves 2.
    EXPECT_TRUE(week.contains("Games: 12\nOpponents: 5\nWon against: 3\nLost against: 2"));
    EXPECT_FALSE(share.getShareHighScoreTwitterMessage().contains("http://"));
    // A brace left over would be a placeholder that nobody filled in.
    for (const QString &text : {share.getShareInfoTextMessage(), share.getShareInfoTwitterMessage(), week})
        EXPECT_FALSE(text.contains('{'));
}

TEST_F(ShareTest, theNetworkHearsOfTheGameOnlyAsThePlayerLikes) {
    share.shareGuessSongWithOpenGraph(*movie, "7", 2345, "Title");
    // Milliseconds go in and seconds come out: 2345 becomes "2.345".
    EXPECT_EQ(network->last["answer_time"], "2.345");
    EXPECT_EQ(network->last["movie"], movie->getOpenGraphUrl());
    share.shareAdvancedInMasteryWithOpenGraph("7", 3);
    EXPECT_EQ(network->last["stars"], "★★★☆☆");
    // Without a star there is nothing to tell, so this call posts no action.
    share.shareAdvancedInMasteryWithOpenGraph("7", 0);
    Game::instance().getUser()->shouldPostOGAction = false;
    share.shareGuessSongWithOpenGraph(*movie, "7", 2345, "Title");
    // Four calls and two actions: no stars and the player's switched-off setting silence the other
    // two.
    EXPECT_EQ(network->actions, QStringList({"guess", "advance"}));
}

TEST_F(ShareTest, likesAreKeptByTheServer) {
    const QString me = Game::instance().getUserId();
    const auto likes = [&] {
        bool isLiked = false;
        share.isLiked({movie}, "1");
        // Given after the search has begun, and called when the answer is in. If none comes in
        // time, the result stays false.
        share.isLikedDataReady([&](const IsLikedSearchResults &results) { isLiked = results.isLiked(*movie, me); });
        game.wait(1000);
        return isLiked;
    };
    EXPECT_FALSE(likes());
    share.like(movie);
    game.wait(1000);
    EXPECT_TRUE(likes());
    // To take a like back, the game needs its id at the network. It learns it by liking again and
    // reading 42 from the words of the refusal.
    network->likeAnswer = Future<QJsonObject>::failed("(#3501) Already liked. Original Action ID: 42");
    share.unlike(movie);
    game.wait(1000);
    EXPECT_FALSE(likes());
    EXPECT_EQ(network->unliked, QStringList("42"));
}

TEST_F(ShareTest, thePermissionToPublishIsAskedForOnSomeTurns) {
    const auto asks = [this] { return share.getHasPlayedEnoughTurnToAskForFbSharePermission(false); };
    const auto play = [](int turns) {
        // Asking for the next interstitial is what counts a turn, whether or not one is shown.
        for (int i = 0; i < turns; ++i)
            InterstitialManager::instance().getInterstitialToDisplay();
    };
    play(10);
    EXPECT_TRUE(asks());
    play(1);
    EXPECT_FALSE(asks());
    play(9);
    // The turns now come to 20, twice the 10 that led to a yes. An offset of 0 means no, and must
    // not end in a division by zero.
    GameConstants::instance().askForPublishPermissionTurnOffset = 0;
    EXPECT_FALSE(asks());
}
