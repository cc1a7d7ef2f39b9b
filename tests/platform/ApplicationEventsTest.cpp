/*
 * Checks that application states, opened addresses and uncaught exceptions reach the listeners of
 * ApplicationEvents. Each test builds its World first, adds listeners to the instance and then
 * feeds the running QGuiApplication or an event loop.
 */
#include "platform/device/ApplicationEvents.h"

#include "platform/World.h"

#include <gtest/gtest.h>
#include <QFileOpenEvent>
#include <QGuiApplication>

TEST(ApplicationEvents, tellWhenThePlayerComesAndGoes) {
    QStringList seen;
    {
        World world(Clock::Mode::ByHand, {});
        auto &events = ApplicationEvents::instance();
        events.activated.add([&] { seen << "activated"; });
        events.deactivated.add([&] { seen << "deactivated"; });
        // Hidden and suspended after inactive add no second report, so six states give four
        // events.
        for (const auto state : {Qt::ApplicationActive, Qt::ApplicationInactive, Qt::ApplicationHidden,
                                 Qt::ApplicationSuspended, Qt::ApplicationActive, Qt::ApplicationInactive})
            Q_EMIT qGuiApp->applicationStateChanged(state);
    }
    // The world is gone by now, so this change must reach no listener. The list is declared
    // outside the block because the listeners write to it until then.
    Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
    EXPECT_EQ(seen.join(' '), "activated deactivated activated deactivated");
}

TEST(ApplicationEvents, aLinkMayComeWhileTheGameRuns) {
    const World world(Clock::Mode::ByHand, {});
    QString link;
    ApplicationEvents::instance().invoked.add([&](const QString &opened) { link = opened; });
    QFileOpenEvent event(QUrl("trivella://invite/ann"));
    QCoreApplication::sendEvent(qGuiApp, &event);
    EXPECT_EQ(link, "trivella://invite/ann");
}

TEST(ApplicationEvents, theGameGoesOnAfterAnError) {
    World world(Clock::Mode::Real, {});
    QStringList errors;
    ApplicationEvents::instance().uncaughtError.add(
        [&](const std::exception *error) { errors << (error ? error->what() : "unknown"); });
    QEventLoop loop;
    world.clock.after(0, [] { throw std::runtime_error("broken"); });
    // An int is no std::exception, so the listener gets a null pointer for it.
    world.clock.after(1, [] { throw 5; });
    // The loop ends only if it has outlived both errors before this timer.
    world.clock.after(2, [&] { loop.quit(); });
    loop.exec();
    EXPECT_EQ(errors.join(' '), "broken unknown");
}
