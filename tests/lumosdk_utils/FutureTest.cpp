#include "lumosdk/utils/Future.h"
#include "lumosdk/utils/FutureTimer.h"
#include "platform/World.h"

#include <gtest/gtest.h>

namespace {

struct FutureTest : testing::Test {
    QStringList log;
    std::function<void()> note(const QString &word) {
        return [this, word] { log << word; };
    }
    template <class T> void follow(const Future<T> &future, const QString &name) {
        future.onSuccess(note(name + " ok")).onError([this, name](const QString &code) { log << name + ' ' + code; });
    }
    QString told() { return std::exchange(log, {}).join(", "); }
};

} // namespace

TEST_F(FutureTest, callbacksRunInAFixedOrderAndOnlyOnce) {
    TriggerFuture<int> future;
    future.onResult([&](const Either<int> &result) { log << "any " + QString::number(result.getRight()); });
    future.map([this](int value) { log << "mapped " + QString::number(value); });
    future.onSuccess([&](int value) {
        log << QString::number(value);
        future.complete(8);
        future.onSuccess(note("added meanwhile"));
    });
    future.onError(note("error"));
    future.onSuccess(note("second"));
    future.complete(7);
    EXPECT_EQ(told(), "7, added meanwhile, second, any 7, mapped 7");
    future.fail("LATE");
    future.onError(note("error"));
    EXPECT_EQ(told(), "");
    future.onResult(note("after the end"));
    EXPECT_EQ(told(), "after the end");
}

TEST_F(FutureTest, aCallbackMayDropTheLastCopy) {
    auto future = std::make_unique<TriggerFuture<QString>>();
    future->onSuccess([&] { future.reset(); });
    future->onSuccess([&](const QString &value) { log << value; });
    future->complete("value");
    EXPECT_EQ(told(), "value");
}

TEST_F(FutureTest, chainedOperationsPassOnTheFirstFailure) {
    TriggerFuture<int> first;
    TriggerFuture<QString> second;
    follow(first.chain([&](int value) {
        log << "started with " + QString::number(value);
        return Future<QString>(second);
    }),
           "chain");
    first.complete(1);
    second.fail("SECOND");
    EXPECT_EQ(told(), "started with 1, chain SECOND");

    follow(Future<int>::failed("FIRST").chain([&] { return Future<QString>(second); }), "chain");
    follow(Future<int>::failed("FIRST").chainResult([&] { return Future<int>::completed(2); }), "chainResult");
    EXPECT_EQ(told(), "chain FIRST, chainResult ok");
}

TEST_F(FutureTest, joinWaitsForBothAndFailsWithTheFirst) {
    TriggerFuture<int> one, other;
    follow(one.join(other), "both");
    follow(other.join(one), "both");
    one.complete();
    EXPECT_EQ(told(), "");
    other.complete();
    EXPECT_EQ(told(), "both ok, both ok");
    follow(one.join(Future<>::failed("OTHER")), "both");
    follow(TriggerFuture<int>().join(Future<>::failed("OTHER")), "both");
    EXPECT_EQ(told(), "both OTHER, both OTHER");
}

TEST_F(FutureTest, syncedResultsEndAlike) {
    TriggerFuture<int> one, other;
    one.sync(other);
    follow(one, "one");
    other.fail("OTHER");
    EXPECT_EQ(told(), "one OTHER");
}

TEST_F(FutureTest, aPausedTimerKeepsTheRest) {
    World world(Clock::Mode::ByHand, {});
    FutureTimer timer = FutureTimer::delay(100);
    timer.onSuccess(note("done"));
    world.clock.advance(60);
    timer.pause();
    timer.stop();
    world.clock.advance(1000);
    EXPECT_EQ(told(), "");
    timer.start();
    world.clock.advance(39);
    EXPECT_EQ(told(), "");
    world.clock.advance(1);
    EXPECT_EQ(told(), "done");
    FutureTimer::delay(0).onSuccess(note("later"));
    EXPECT_EQ(told(), "");
    world.clock.advance(0);
    EXPECT_EQ(told(), "later");
}
