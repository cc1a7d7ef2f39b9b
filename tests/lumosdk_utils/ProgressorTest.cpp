/*
 * Checks Progressor, a future that also tells how far it has come, from 0 to 1. The tests drive
 * one by hand and compare what its callbacks have logged; told() empties the log.
 */
#include "lumosdk/utils/Progressor.h"

#include <gtest/gtest.h>
#include <QStringList>

namespace {

// Makes the controls callable from the tests.
struct Download : Progressor<int> {
    using Progressor::complete;
    using Progressor::fail;
    using Progressor::pause;
    using Progressor::resume;
    using Progressor::setAutoComplete;
    using Progressor::updateProgress;
};

struct ProgressorTest : testing::Test {
    QStringList log;
    QString told() { return std::exchange(log, {}).join(' '); }
    auto note(const QString &name = {}) {
        return [this, name](double progress) { log << name + QString::number(progress); };
    }
};

} // namespace

// The step back to .3 is ignored and 1.7 is cut to 1. Reaching 1 does not complete it, so it can
// still fail, and after that a pause is no longer told.
TEST_F(ProgressorTest, itOnlyGoesForward) {
    const Download download;
    download.onProgress(note()).onPause([this] { log << "paused"; }).onResume([this] { log << "resumed"; });
    download.updateProgress(.5);
    download.updateProgress(.3);
    download.pause();
    EXPECT_TRUE(download.isPaused());
    download.resume();
    download.updateProgress(1.7);
    EXPECT_FALSE(download.isComplete());
    download.fail("LATE");
    EXPECT_EQ(download.progress(), 1);
    download.updateProgress(1);
    download.pause();
    EXPECT_EQ(told(), "0.5 paused resumed 1");

    const Download byItself;
    byItself.setAutoComplete(true);
    byItself.updateProgress(1);
    EXPECT_TRUE(byItself.isComplete());
}

// Each part counts for half of the whole: .5 of the first is 0.25, its end 0.5, and .5 of the
// second 0.75.
TEST_F(ProgressorTest, twoInARowAreOneWay) {
    const Download first, second;
    const auto both = first.chainProgress([&] { return Progressor<int>(second); });
    both.onProgress(note()).onSuccess([this](int value) { log << "= " + QString::number(value); });
    first.updateProgress(.5);
    first.complete(1);
    second.updateProgress(.5);
    second.complete(2);
    EXPECT_EQ(told(), "0.25 0.5 0.75 1 = 2");

    const Download broken;
    broken.chainProgress([&] { return Progressor<int>(second); }).onError([this](const QString &code) { log << code; });
    broken.fail("BROKEN");
    EXPECT_EQ(told(), "BROKEN");
}

// A plain future has no steps between, so its end counts as 1, even when it fails, and is told
// before the error.
TEST_F(ProgressorTest, aPlainResultTellsItsEndAsProgress) {
    const TriggerFuture<int> plain;
    Progressor<int>::fromFuture(plain).onProgress(note()).onError([this](const QString &code) { log << code; });
    plain.fail("BROKEN");
    EXPECT_EQ(told(), "1 BROKEN");
}
