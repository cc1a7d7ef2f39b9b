/*
 * Checks how the result screen shares a quiz: its picture can be published, and the opponent can
 * be told through Facebook. OpenDialogs takes the place of the network, notes each request and
 * leaves its answer open, so that a test can fail or complete it later by its index. Nudge brings
 * a quiz to the point where the first of these requests is out.
 */
#include "ui/screens/result/FacebookNudge.h"

#include "ResultOnStage.h"

#include <gtest/gtest.h>

namespace {

// Its dialogs stay open until the test answers them.
struct OpenDialogs final : IFacebook {
    bool isLogIn() const override { return true; }
    Future<QJsonObject> post(const WallPost &post) override { return open("post to " + post.to); }
    Future<QJsonObject> inviteFriends(const QString &, const QStringList &ids, const QJsonObject &) override {
        return open("request to " + ids.join(','));
    }
    // Both lists grow together, so kinds[1] names the request that dialogs[1] answers.
    Future<QJsonObject> open(const QString &kind) {
        kinds << kind;
        return dialogs.emplace_back();
    }
    QStringList kinds;
    std::vector<TriggerFuture<QJsonObject>> dialogs;
};

// The interface and the friend's id have to be set before show(). events() empties the log just
// before the tap, so a test sees only what the tap and its consequences add.
struct Nudge : ResultOnStage {
    Nudge() {
        hub->facebookInterface = facebook;
        challenge->opponentFacebookId = "f42";
        challenge->isOpponentFriendWithUser = true;
        show(QuizKind::Waiting);
        wait(8);
        events();
        tap("chatBox.nextButton");
    }
    const std::shared_ptr<OpenDialogs> facebook = std::make_shared<OpenDialogs>();
};

} // namespace

TEST(QuizResult, thePlayerComesBackFromPublishingItsPicture) {
    ResultOnStage run;
    // The quiz copies the films when show() builds it, so they are replaced before that.
    Cinema cinema(run);
    run.hub->facebookInterface = std::make_shared<OpenDialogs>();
    run.show(QuizKind::Current);
    run.wait(8);
    run.tap("cameraButton");
    run.wait(2);
    run.tap("content.facebookButton");
    run.wait(1);
    run.savePicture("QuizResultPublish");
    EXPECT_TRUE(run.said("imageText").endsWith("Maya L.: 3778"));
    run.tap("backButton");
    run.wait(1);
    EXPECT_TRUE(run.find("cameraButton")->isShown());
    run.tap("chatBox.nextButton");
    run.wait(8);
    EXPECT_TRUE(run.text("Next Turn"));
}

TEST(QuizResult, theOpponentIsToldThroughTheSocialNetwork) {
    Nudge run;
    EXPECT_EQ(run.facebook->kinds, QStringList("post to f42"));
    run.facebook->dialogs[0].fail(LumoSdkErrors::CANCELLED_BY_USER);
    run.wait(1);
    run.hub->onFocusIn(); // the player has looked at another app
    run.wait(1);
    run.savePicture("QuizResultCancelledInvitation");
    run.tap(*run.text("No")); // not without a message
    run.wait(1);
    ASSERT_EQ(run.facebook->kinds.size(), 2);
    run.wait(60);
    const QStringList events = run.events();
    EXPECT_EQ(events.filter("Facebook Send First").size(), 2) << events.join(", ").toStdString();
    EXPECT_TRUE(events.contains("Create Pvp Display")) << "a dialog without an answer holds nobody up";
    // The answer arrives after the game has gone on without it, and must not log anything more.
    run.facebook->dialogs[1].complete();
    EXPECT_EQ(run.events(), QStringList());
}

TEST(QuizResult, whoDeclinesToTellTheOpponentIsNotAskedAgain) {
    for (const char *const why : {LumoSdkErrors::CANCELLED_BY_USER, LumoSdkErrors::FACEBOOK_ERROR}) {
        Nudge run;
        run.facebook->dialogs[0].fail(why);
        run.wait(1);
        EXPECT_FALSE(run.events().contains("Create Pvp Display")) << "the opponent has heard nothing";
        run.tap(*run.text("Yes"));
        run.wait(1);
        // A cancelled dialog ends with the nudge turned off for this challenge, a failed one
        // leaves it on. The comparison is between pointers and holds because why was copied from
        // one of these constants.
        EXPECT_EQ(run.challenge->nudgeWithFacebook(), why == LumoSdkErrors::FACEBOOK_ERROR);
        EXPECT_TRUE(run.events().contains("Create Pvp Display"));
    }
}

TEST(QuizResult, theIdOfARequestIsFound) {
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId("request=12&to%5B0%5D=34"), "12");
    // app_request wins over request even though it comes later; a value ends at the next
    // ampersand.
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId("request=12&to=34&app_request=56"), "56");
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId("to=34"), "");
    EXPECT_EQ(FacebookNudge::parseFacebookRequestId(""), "");
}
