/*
 * Pins down the contract of Future and TriggerFuture: the order in which callbacks run, how values
 * and failures pass through the combining methods, and how futures come from signals, events and
 * timers. Callbacks add words to a log, and told() returns them joined and empties it, so a check
 * covers only what happened since the one before. Except for the timer, whose clock is moved by
 * hand, there is nothing to wait for: the callbacks have run by the time complete or fail returns.
 */
#include "lumosdk/utils/F.h"
#include "lumosdk/utils/FutureTimer.h"
#include "platform/display/Node.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QJsonDocument>

namespace {

struct FutureTest : testing::Test {
    QStringList log;
    // The callback takes no argument, which onSuccess, onError and onResult accept whatever the
    // type of the future.
    std::function<void()> note(const QString &word) {
        return [this, word] { log << word; };
    }
    // Logs the name with ok or with the error code, so the log shows which future ended and how.
    template <class T> void follow(const Future<T> &future, const QString &name) {
        future.onSuccess(note(name + " ok")).onError([this, name](const QString &code) { log << name + ' ' + code; });
    }
    QString told() { return std::exchange(log, {}).join(", "); }
};

} // namespace

// Callbacks of onSuccess run first, in the order they were added, and those of onResult and map
// follow, even if they were registered earlier: 7 and second come before any 7 and mapped 7.
TEST_F(FutureTest, callbacksRunInAFixedOrderAndOnlyOnce) {
    TriggerFuture<int> future;
    future.onResult([&](const Either<int> &result) { log << "any " + QString::number(result.getRight()); });
    future.map([this](int value) { log << "mapped " + QString::number(value); });
    future.onSuccess([&](int value) {
        log << QString::number(value);
        // The future has its result already, so this is ignored and no 8 is ever logged.
        future.complete(8);
        // Runs at once, because the future has ended, and so gets ahead of second, which is still
        // waiting for its turn.
        future.onSuccess(note("added meanwhile"));
    });
    future.onError(note("error"));
    future.onSuccess(note("second"));
    future.complete(7);
    EXPECT_EQ(told(), "7, added meanwhile, second, any 7, mapped 7");
    // The first result stands. An onError added now stays silent, while an onResult added now
    // still runs at once.
    future.fail("LATE");
    future.onError(note("error"));
    EXPECT_EQ(told(), "");
    future.onResult(note("after the end"));
    EXPECT_EQ(told(), "after the end");
}

// The first callback destroys the only handle while complete is still running. The state must
// outlive it until the callbacks are through, or the second one would read a value that is gone.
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
        // The copy shares its state with second, so failing second later ends the chain.
        return Future<QString>(second);
    }),
           "chain");
    first.complete(1);
    second.fail("SECOND");
    EXPECT_EQ(told(), "started with 1, chain SECOND");

    // By now second has failed with SECOND, so seeing FIRST shows that chain did not go on to it.
    // chainResult runs its function after a failure too, which turns this one into a success.
    follow(Future<int>::failed("FIRST").chain([&] { return Future<QString>(second); }), "chain");
    follow(Future<int>::failed("FIRST").chainResult([&] { return Future<int>::completed(2); }), "chainResult");
    EXPECT_EQ(told(), "chain FIRST, chainResult ok");
}

// Joined in both directions, so that the one ending first is once the receiver and once the
// argument. Nothing is told until both have ended well.
TEST_F(FutureTest, joinWaitsForBothAndFailsWithTheFirst) {
    TriggerFuture<int> one, other;
    follow(one.join(other), "both");
    follow(other.join(one), "both");
    one.complete();
    EXPECT_EQ(told(), "");
    other.complete();
    EXPECT_EQ(told(), "both ok, both ok");
    follow(one.join(Future<>::failed("OTHER")), "both");
    // This receiver never ends; the failure of the other one is enough.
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

// Right ends the new future with a value, Left with an error code. mapResult hands over either
// outcome, while refine with a mapper that takes the value lets a failure such as BAD pass by it.
TEST_F(FutureTest, aMapperMayDecideHowItEnds) {
    using Text = Either<QString>;
    const auto rescue = [](const Either<int> &result) {
        return result.isLeft() ? Text::Right("rescued") : Text::Left("TOO GOOD");
    };
    const auto positive = [](int value) { return value > 0 ? Text::Right("positive") : Text::Left("NEGATIVE"); };
    const auto always = [] { return Text::Right("always"); };
    const auto good = Future<int>::completed(1), bad = Future<int>::failed("BAD");
    // Only fit for futures that have ended already: the text is returned at once, and the
    // callbacks refer to this local variable.
    const auto end = [](const Future<QString> &future) {
        QString told;
        future.onSuccess([&](const QString &value) { told = value; }).onError([&](const QString &code) {
            told = code;
        });
        return told;
    };
    EXPECT_EQ(end(good.mapResult(rescue)), "TOO GOOD");
    EXPECT_EQ(end(bad.mapResult(rescue)), "rescued");
    EXPECT_EQ(end(good.refine(positive)), "positive");
    EXPECT_EQ(end(Future<int>::completed(-1).refine(positive)), "NEGATIVE");
    EXPECT_EQ(end(bad.refine(positive)), "BAD");
    // A mapper without a parameter needs no value, so refine runs it after a failure as well.
    EXPECT_EQ(end(bad.refine(always)), "always");
}

// or_ succeeds with the first success. One failure alone leaves it open, and only when both have
// failed does it fail, with the two codes in the data of the error, the receiver's first.
TEST_F(FutureTest, twoResultsCanRace) {
    TriggerFuture<QString> one, other;
    follow(one.or_(other), "first");
    follow(other.or_(one), "first");
    one.fail("ONE");
    EXPECT_EQ(told(), "");
    other.complete("value");
    EXPECT_EQ(told(), "first ok, first ok");
    one.or_(Future<QString>::failed("TWO")).onError([this](const ServerError &error) {
        log << QString::fromUtf8(QJsonDocument(error.data()).toJson(QJsonDocument::Compact));
    });
    EXPECT_EQ(told(), R"({"errors":["ONE","TWO"]})");

    TriggerFuture<QString> left, right;
    // Only one of the two may succeed: the value of the winner, TAKEN, becomes the error code of
    // the other, which hears of it before the winner's own callback runs.
    follow(left.mutex(right), "left");
    follow(right, "right");
    left.complete("TAKEN");
    EXPECT_EQ(told(), "right TAKEN, left ok");
}

TEST_F(FutureTest, aCopyCanEndBeforeTheOthers) {
    const TriggerFuture<int> shared;
    const TriggerFuture<> timer;
    // identity turns the empty result of the timer into TIMEOUT, and unless ends the copy with
    // that as its error. The copy has a state of its own, so shared stays open and can still
    // succeed.
    follow(shared.copy().unless(timer.map(F::identity("TIMEOUT"))), "copy");
    follow(shared, "shared");
    timer.complete();
    shared.complete(1);
    EXPECT_EQ(told(), "copy TIMEOUT, shared ok");
}

TEST_F(FutureTest, aResultCanBeBoundToAClass) {
    struct Base {
        // Telling a Derived from a plain Base at run time needs a polymorphic class.
        virtual ~Base() = default;
    };
    struct Derived : Base {};
    Base base;
    Derived derived;
    EXPECT_EQ(Future<Base *>::completed(&derived)
                  .constrainedTo<Derived>()
                  .map([&](Derived *same) { log << (same == &derived ? "same" : "another"); })
                  .isComplete(),
              true);
    EXPECT_EQ(told(), "same");
    // Null fails just like an object of the wrong class. The 22 characters kept are exactly "Type
    // constraint failed"; what follows them is not compared.
    for (Base *wrong : {&base, static_cast<Base *>(nullptr)})
        Future<Base *>::completed(wrong).constrainedTo<Derived>().onError(
            [this](const QString &code) { log << code.left(22); });
    EXPECT_EQ(told(), "Type constraint failed, Type constraint failed");
}

TEST_F(FutureTest, itWaitsForTheNextSignalOrEvent) {
    Signal<int, const QString &> signal;
    Signal<> bare;
    const auto node = std::make_shared<Node>();
    // The signal carries two values, and a future of int keeps the first.
    Future<int>::nextSignal(signal).onSuccess([this](int value) { log << QString::number(value); });
    follow(Future<>::nextSignal(bare), "bare");
    Future<std::optional<Event>>::nextEvent(*node, Event::CLICK).onSuccess([this](const std::optional<Event> &event) {
        log << event->name;
    });
    // Everything is sent twice but logged once, since a future ends with the first signal or event
    // and ignores the next.
    for (int time = 0; time < 2; ++time) {
        signal.dispatch(7, "more");
        bare.dispatch();
        node->send(Event::CLICK);
    }
    EXPECT_EQ(told(), "7, bare ok, click");
}

TEST_F(FutureTest, functionsBecomeCallbacks) {
    const auto pair = [this](const QString &one, int other) { log << one + QString::number(other); };
    const auto single = [this](const QString &one) { log << one; };
    const auto future = Future<int>::completed(2);
    // Bound values come first, and the result fills what is left: "a" and 2 give a2. With both
    // parameters bound, the result 2 is dropped and b3 comes out; single and the event listener
    // have no room for it either.
    future.onSuccess(F::callback(pair, QString("a")));
    future.onSuccess(F::callback(pair, QString("b"), 3));
    future.onSuccess(F::callback(single, QString("c")));
    future.onSuccess(F::eventListener([this] { log << "heard"; }));
    EXPECT_EQ(told(), "a2, b3, c, heard");
}

// After 60 of 100 the pause keeps a rest of 40. The 1000 that pass meanwhile do not count, so once
// started again the timer is still open after 39 and done after one more.
TEST_F(FutureTest, aPausedTimerKeepsTheRest) {
    World world(Clock::Mode::ByHand, {});
    FutureTimer timer = FutureTimer::delay(100);
    timer.onSuccess(note("done"));
    world.clock.advance(60);
    timer.pause();
    // Stopping a timer that is already paused must not lose the rest.
    timer.stop();
    world.clock.advance(1000);
    EXPECT_EQ(told(), "");
    timer.start();
    world.clock.advance(39);
    EXPECT_EQ(told(), "");
    world.clock.advance(1);
    EXPECT_EQ(told(), "done");
    // Even a delay of 0 does not end at once: it needs the clock to advance, be it by 0.
    FutureTimer::delay(0).onSuccess(note("later"));
    EXPECT_EQ(told(), "");
    world.clock.advance(0);
    EXPECT_EQ(told(), "later");
}
