/*
 * Shows what a scope lets through to its owner while it is open, paused, renewed or closed, and
 * when the owner is gone. startAll() hooks up one callback of each kind, happenAll() sets them off
 * in a fixed order, and they write to log, which told() reads and empties. So each check sees just
 * what came since the last one, and the joined words also pin down the order.
 */
#include "util/Context.h"

#include "platform/display/Node.h"

#include <gtest/gtest.h>

namespace {

// A screen that looks at the world around it through its scope.
struct Screen : Node {
    Context context{this};
};

struct ContextTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    std::shared_ptr<Screen> screen = std::make_shared<Screen>();
    // Refers into the first screen, so it must not be used once that one has been let go or
    // replaced.
    Context &context = screen->context;
    NodePtr stage = std::make_shared<Node>();
    Signal<int> changed;

    QStringList log;
    std::function<void()> note(const QString &word) {
        return [this, word] { log << word; };
    }
    QString told() { return std::exchange(log, {}).join(", "); }

    // One of everything that a scope can hold.
    void startAll() {
        context.on(stage, "tap", note("event"));
        context.add(changed, [this](int value) { log << QString::number(value); });
        context.frame(note("frame"));
        context.every(30, note("tick"));
        context.after(30, note("timer"));
        answer = context.guard([this](const QString &text) { log << text; });
        // Each round gets a fresh future, as happenAll() completes it.
        result = {};
        context.guard(result).onResult(note("result"));
    }
    void happenAll() {
        stage->send("tap");
        changed.dispatch(7);
        // 45 ms reach the tick and the timer at 30, but not the second tick at 60.
        world.clock.advance(45);
        answer("answer");
        result.complete();
    }
    std::function<void(QString)> answer;
    TriggerFuture<int> result;
};

} // namespace

TEST_F(ContextTest, everythingArrivesWhileItIsOpen) {
    startAll();
    happenAll();
    EXPECT_EQ(told(), "event, 7, tick, timer, frame, answer, result");
}

TEST_F(ContextTest, nothingArrivesOnceTheOwnerIsGoneOrTheScopeHasEnded) {
    startAll();
    // renew() drops all that was hooked up but leaves the scope open for more; after close()
    // below, even a new startAll() brings nothing.
    context.renew();
    happenAll();
    EXPECT_EQ(told(), "");
    startAll();
    context.close();
    happenAll();
    startAll();
    happenAll();
    EXPECT_EQ(told(), "");

    screen = std::make_shared<Screen>();
    answer = screen->context.guard(note("answer"));
    // The guarded function outlives the screen and can still be called; it then does nothing.
    screen.reset();
    answer("");
    EXPECT_EQ(told(), "");
}

TEST_F(ContextTest, aPauseKeepsAnswersAndDropsEvents) {
    startAll();
    context.pause();
    happenAll();
    answer("second");
    EXPECT_EQ(told(), "");
    context.resume();
    // The tap, the signal, the tick and the frame of the pause are lost. The timer, the answers
    // and the result are kept and handed over in the order in which they came.
    EXPECT_EQ(told(), "timer, answer, result, second");
    stage->send("tap");
    EXPECT_EQ(told(), "event");
}

TEST_F(ContextTest, waitingAnswersStopWhenOneOfThemPausesOrCloses) {
    answer = context.guard([this](const QString &text) {
        log << text;
        text == "pause" ? context.pause() : context.close();
    });
    // Three answers wait. The first pauses the scope again, which leaves the other two for the
    // next resume; the second closes it, which drops the third.
    context.pause();
    for (const QString text : {"pause", "close", "never"})
        answer(text);
    context.resume();
    EXPECT_EQ(told(), "pause");
    context.resume();
    EXPECT_EQ(told(), "close");
}

TEST_F(ContextTest, theOwnerLivesUntilItsCallbackHasEnded) {
    const std::weak_ptr<Screen> watched = screen;
    stage->add(screen);
    screen->context.on(stage, "tap", [&] {
        // Together with the reset() below this lets go of both pointers to the screen that the
        // test has set up, so the scope itself must hold its owner until the callback returns.
        stage->removeChildren(); // a tap that leads to another screen
        screen.reset();
        log << (watched.expired() ? "gone" : "alive");
    });
    stage->send("tap");
    EXPECT_EQ(told(), "alive");
    EXPECT_TRUE(watched.expired());
}

TEST_F(ContextTest, aHandleTakesOneListenerOffEvenInsideTheEvent) {
    SlotPtr second;
    const SlotPtr first = context.on(stage, "tap", [&] {
        log << "first";
        first->remove();
        second->remove();
    });
    second = context.on(stage, "tap", note("second"));
    const SlotPtr timer = context.after(10, note("timer"));
    context.pause();
    world.clock.advance(10);
    // The timer ran out during the pause and waits for resume(); its handle can still take it off.
    timer->remove();
    context.resume();
    stage->send("tap");
    stage->send("tap");
    EXPECT_EQ(told(), "first");
}

TEST_F(ContextTest, aChildPausesAndClosesWithItsParent) {
    context.pause();
    // Made under a paused parent, so it misses the 1. The other child is also paused on its own
    // account and stays so when the parent resumes.
    auto child = std::make_unique<Context>(nullptr, &context);
    Context other(nullptr, &context);
    child->add(changed, note("child"));
    other.closed.add(note("other closed"));
    other.pause();
    changed.dispatch(1);
    EXPECT_EQ(told(), "");
    context.resume();
    EXPECT_TRUE(other.isPaused());
    changed.dispatch(2);
    EXPECT_EQ(told(), "child");
    // This child goes before its parent closes, so the parent must no longer reach for it by then.
    child.reset();
    context.close();
    EXPECT_EQ(told(), "other closed");
    EXPECT_TRUE(Context(nullptr, &context).isClosed());
}

TEST_F(ContextTest, whoMustNotWaitForEverHearsOfTheEnd) {
    // safeFuture() turns the end of the scope into an error, where guard() stays silent. early has
    // told its 1 by then, late fails on close(), and its 2 comes to nothing.
    const auto watch = [&](const TriggerFuture<int> &future) {
        context.safeFuture(future).onSuccess([&](int value) { log << QString::number(value); }).onError([&] {
            log << "failed";
        });
    };
    const TriggerFuture<int> early, late;
    watch(early);
    watch(late);
    early.complete(1);
    context.close();
    late.complete(2);
    EXPECT_EQ(told(), "1, failed");
    watch({});
    EXPECT_EQ(told(), "failed") << "it has ended already";
}

TEST_F(ContextTest, othersCanWaitWithIt) {
    context.paused.add(note("paused"));
    context.resumed.add(note("resumed"));
    answer = context.guard(note("answer"));
    context.pause();
    // A second pause isn't told again. On resume, the answer that waited comes before the resumed
    // signal.
    context.pause();
    answer({});
    context.resume();
    EXPECT_EQ(told(), "paused, answer, resumed");
    context.close();
    context.pause();
    EXPECT_EQ(told(), "");
}
