/*
 * Checks how a chat's state follows from the JSON limits it was built with, from passing time and
 * from the update calls. The texts at the top are combined into limits, a ChatStatus is built from
 * them, and its getters are read after a change. Where time counts, a World with a hand-driven
 * clock comes first in the test.
 */
#include "logic/records/ChatStatus.h"
#include "platform/World.h"
#include "support/json.h"

#include <gtest/gtest.h>

namespace {

const QString UNAVAILABLE = R"({"state": "ServiceUnavailable", "limits": {%1}})";
const QString UNLOCK = R"("UnlockWithChallenges": {"required": 5, "remaining": 1})";
const QString TIME = R"("TimeBetweenMessages": {"interval": 3600, "remaining": 20})";
const QString SUBSCRIPTION = R"("Subscription": {"length": 30})";

} // namespace

TEST(ChatStatusTest, nothingKnownMeansUnavailable) {
    // A null document, an empty one and one with null members come out alike. The unknown counts
    // are large numbers rather than 0, because 0 would mean that the limit has been met.
    for (const char *text : {"null", "{}", R"({"state": null, "limits": null})"}) {
        const ChatStatus status(json(text));
        EXPECT_EQ(status.getState(), ChatStatus::SERVICE_UNAVAILABLE) << text;
        EXPECT_FALSE(status.hasNotUnlockedChat() || status.hasReachedMaxMessage() || status.hasSubscription()) << text;
        EXPECT_EQ(status.getNumberMatchBeforeUnlock(), 1000) << text;
        EXPECT_EQ(status.getTimestampBeforeNextMessage(), 100'000'000) << text;
    }
}

TEST(ChatStatusTest, theNextFreeMessageComesWithTheTime) {
    World world{Clock::Mode::ByHand, {}};
    const ChatStatus waiting(json(UNAVAILABLE.arg(TIME))), closed(json(UNAVAILABLE.arg(TIME + ',' + UNLOCK)));
    const ChatStatus withoutEnd(json(UNAVAILABLE.arg(R"("TimeBetweenMessages": {"interval": 3600})")));
    // The clock advances in milliseconds while the limit counts seconds: 20 less 19 leaves 1. At 0
    // getState answers OK without any update call, unless matches are still needed or the
    // remaining time was not given.
    world.clock.advance(19'000);
    EXPECT_EQ(waiting.getTimestampBeforeNextMessage(), 1);
    EXPECT_EQ(waiting.getState(), ChatStatus::SERVICE_UNAVAILABLE);
    world.clock.advance(1000);
    EXPECT_EQ(waiting.getTimestampBeforeNextMessage(), 0);
    EXPECT_EQ(waiting.getState(), ChatStatus::OK);
    EXPECT_EQ(closed.getState(), ChatStatus::SERVICE_UNAVAILABLE);
    EXPECT_EQ(withoutEnd.getState(), ChatStatus::SERVICE_UNAVAILABLE);
}

TEST(ChatStatusTest, theLastQuizNeededOpensTheChat) {
    World world{Clock::Mode::ByHand, {}};
    const struct {
        QString json;
        const char *state;
        int remaining;
    } cases[]{
        {UNAVAILABLE.arg(UNLOCK), "OK", 0},
        {UNAVAILABLE.arg(UNLOCK).replace("1", "2"), "ServiceUnavailable", 1},
        {UNAVAILABLE.arg(UNLOCK + ',' + TIME), "ServiceUnavailable", 0},
        {UNAVAILABLE.arg(UNLOCK + ',' + SUBSCRIPTION), "ServiceUnavailable", 0},
        {UNAVAILABLE.arg(UNLOCK).replace("ServiceUnavailable", "OK"), "OK", 1},
        {UNAVAILABLE.arg(""), "ServiceUnavailable", 1000},
    };
    // In the second case the replacement turns remaining 1 into 2, so one match leaves 1. Beside
    // another limit the count still reaches 0, but the chat stays closed. A chat that is already
    // OK is not counted down.
    for (const auto &each : cases) {
        ChatStatus status(json(each.json));
        status.updateChatUnlockWithMatches();
        EXPECT_EQ(status.getState(), each.state) << qPrintable(each.json);
        EXPECT_EQ(status.getNumberMatchBeforeUnlock(), each.remaining) << qPrintable(each.json);
    }
}

TEST(ChatStatusTest, aMessageStartsTheWaitForTheNext) {
    World world{Clock::Mode::ByHand, {}};
    const struct {
        QString limits;
        const char *state;
        int remaining;
    } cases[]{
        {TIME, "ServiceUnavailable", 3600},
        {TIME + ',' + SUBSCRIPTION, "ServiceUnavailable", 3600},
        {SUBSCRIPTION, "OK", 100'000'000},
    };
    for (const auto &each : cases) {
        ChatStatus status(json(UNAVAILABLE.arg(each.limits).replace("ServiceUnavailable", "OK")));
        // The wait restarts from the interval, 3600, not from the 20 seconds left. Without a time
        // limit no wait begins.
        status.updateChatSendNextMessageTimestamp();
        EXPECT_EQ(status.getState(), each.state) << qPrintable(each.limits);
        EXPECT_EQ(status.getTimestampBeforeNextMessage(), each.remaining) << qPrintable(each.limits);
    }
}

TEST(ChatStatusTest, theFirstThingKnownOfTheOpponentDecides) {
    const struct {
        const char *info, *before, *after;
    } cases[]{
        {R"({"opponentChatActivated": false, "opponentAbuser": true})", "OK", "OpponentDeactivated"},
        {R"({"opponentChatActivated": true, "opponentAbuser": true, "userIsFiltered": true})", "OK", "OK"},
        {R"({"opponentChatActivated": null, "opponentAbuser": true})", "OK", "OpponentBlocked"},
        {R"({"opponentAbuser": false, "userIsFiltered": true})", "OK", "OK"},
        {R"({"userIsFiltered": true})", "OK", "UserFiltered"},
        {R"({"userIsFiltered": true})", "ServiceUnavailable", "ServiceUnavailable"},
        {"null", "OK", "OK"},
    };
    for (const auto &each : cases) {
        ChatStatus status(QJsonObject{{"state", each.before}});
        // Members are asked in the order opponentChatActivated, opponentAbuser, userIsFiltered.
        // The first that is neither absent nor null settles it, even if favourable: opponentAbuser
        // false outweighs userIsFiltered true.
        status.updateChatStatusWithOpponentInfo(json(each.info));
        EXPECT_EQ(status.getState(), each.after) << each.info;
    }
}
