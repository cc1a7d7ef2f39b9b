/*
 * Checks how the Store keeps records by class and id, and how changes are told. Signals about
 * records mostly wait in LumoSignalQueue, without doubles, until the queue is released; written
 * and erased go out at once. The fixture logs the four signals of LumoApp, and told() releases the
 * queue and returns the log since the last call. So a test makes its changes first and then
 * compares the whole order of signals.
 */
#include "lumosdk/datastore/Store.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/utils/signals/LumoSignalQueue.h"
#include "platform/World.h"

#include <ctime>
#include <gtest/gtest.h>

namespace {

struct StoreTest : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    Store &store = Store::instance();
    LumoSignalQueue &queue = LumoSignalQueue::instance();
    QStringList log;

    StoreTest() {
        auto &told = store.signalsOf<LumoApp>();
        follow(told.added, "added");
        follow(told.updated, "updated");
        follow(told.changed, "changed");
        follow(told.removed, "removed");
    }
    void follow(Signal<LumoModel *> &signal, const QString &name) {
        signal.add([this, name](LumoModel *model) { log << name + ' ' + model->id(); });
    }
    QString told() {
        queue.releaseSignalDispatchQueue();
        // The exchange empties the log, so each call tells just what is new.
        return std::exchange(log, {}).join(", ");
    }
    LumoApp &take(const QString &id, const QString &name) {
        // A payload without an id gives no app, so this may be called only with one.
        return *AppService::instance().processAppData({{"id", id}, {"appName", name}});
    }
};

} // namespace

TEST_F(StoreTest, anAnswerIsToldOnceItIsTakenIn) {
    LumoApp &app = take("1", "first name");
    take("1", "second name");
    // Two answers give three signals: changed was already waiting when the second came and is not
    // queued twice.
    EXPECT_EQ(told(), "added 1, changed 1, updated 1");
    // The same data again changes nothing, so nothing is queued.
    take("1", "second name");
    EXPECT_EQ(told(), "");
    app.updated.add([this] { log << "own signal"; });
    take("1", "third name");
    EXPECT_EQ(told(), "updated 1, own signal, changed 1");
}

TEST_F(StoreTest, theCopyOnTheDeviceHearsOfEachRowThatChanges) {
    follow(store.written, "written");
    follow(store.erased, "erased");
    store.findOrCreate<LumoApp>("1");
    // An empty record is not yet worth a row; the first data makes one, and the same data again
    // does not write it anew.
    EXPECT_EQ(log.join(", "), "");
    take("1", "name");
    take("1", "name");
    store.getModel<LumoApp>("1")->remove();
    // This reads the log without releasing the queue, so added and updated are missing. Removing
    // tells its listeners at once, before the row is erased.
    EXPECT_EQ(log.join(", "), "written 1, removed 1, changed 1, erased 1");
}

TEST_F(StoreTest, aListenerMayChangeRecordsAndReleaseTheQueue) {
    // Added once, as the listener makes records of the same class and would otherwise be called
    // for its own.
    store.signalsOf<LumoApp>().added.addOnce([this] {
        store.findOrCreate<LumoApp>("2");
        // The inner release delivers 2 completely and returns. It does not go on with changed 1,
        // which the outer release still holds; record 3 is queued after that and so comes last.
        queue.releaseSignalDispatchQueue();
        log << "released";
        store.findOrCreate<LumoApp>("3");
    });
    store.findOrCreate<LumoApp>("1");
    EXPECT_EQ(told(), "added 1, added 2, changed 2, released, changed 1, added 3, changed 3");
}

TEST_F(StoreTest, recordsThatACompleteAnswerDoesNotNameAreTakenOut) {
    for (const QString id : {"1", "2", "3"})
        take(id, "app " + id);
    told();
    // All three are marked, the answer that names 2 clears its mark, and takeOut removes those
    // still marked, 1 and 3. The told() before this only empties the queue of their arrival.
    store.flagGarbage<LumoApp>();
    take("2", "app 2");
    store.takeOut<LumoApp>();
    EXPECT_EQ(told(), "removed 1, changed 1, removed 3, changed 3");
    EXPECT_EQ(store.getModelsOfType<LumoApp>().size(), 1u);
}

TEST_F(StoreTest, allButSomeRecordsAreTakenOut) {
    LumoApp &kept = take("1", "quiz"), &other = take("2", "chat");
    take("3", "quiz");
    take("4", "quiz");
    EXPECT_EQ(store.getModelsOfType<LumoApp>(&LumoApp::displayName, "quiz").size(), 3u);
    // The filter limits what may go: 3 and 4 are quizzes that are not in the list, while the chat
    // is not looked at. Without a filter, as further down, an empty list clears the class.
    store.sync<LumoApp>({&kept}, &LumoApp::displayName, "quiz");
    EXPECT_EQ(store.getModelsOfType<LumoApp>(), (std::vector{&kept, &other}));
    EXPECT_EQ(store.removeModelById<LumoApp>("1"), &kept);
    EXPECT_EQ(store.removeModelById<LumoApp>("1"), nullptr);
    store.sync<LumoApp>({});
    EXPECT_TRUE(store.getModelsOfType<LumoApp>().empty());
}

TEST_F(StoreTest, whoShowsManyRecordsHearsOfTheirClassesOnce) {
    const auto note = [this](const QString &when) {
        return [this, when](const LumoSignalQueue::Classes &classes) {
            for (const RecordClass *recordClass : classes)
                log << when + ' ' + recordClass->name.section("::", -1);
        };
    };
    queue.preQueue.add(note("before"));
    queue.postQueue.add(note("after"));
    take("1", "name");
    take("2", "name");
    store.findOrCreate<LumoMe>("1");
    // Two apps name their class once on either side of the signals. LumoMe appears there too, but
    // the fixture does not follow its own signals.
    EXPECT_EQ(told(), "before LumoApp, before LumoMe, added 1, changed 1, updated 1, added 2, changed 2, updated 2, "
                      "after LumoApp, after LumoMe");
    EXPECT_EQ(told(), "");
    Signal<> plain;
    plain.add([this] { log << "plain"; });
    // The result tells whether the signal was waiting already: false the first time, true the
    // second, and it is sent once.
    EXPECT_FALSE(queue.queueSignal(plain));
    EXPECT_TRUE(queue.queueSignal(plain));
    EXPECT_TRUE(queue.signalIsQueued(&plain));
    EXPECT_EQ(told(), "plain");
}

TEST_F(StoreTest, aRecordThatHasLeftIsStillThereForItsScreen) {
    LumoApp &shown = take("1", "shown");
    // The store forgets the record but the object lives on, so a reference that a screen holds
    // stays valid. The same id then gets a new object, not the old one with new data.
    store.purgeStore();
    EXPECT_EQ(store.getModel<LumoApp>("1"), nullptr);
    EXPECT_EQ(shown.displayName(), "shown");
    EXPECT_NE(&take("1", "next player's"), &shown);
}

TEST_F(StoreTest, aRecordIsFoundUnderItsNewIdOnly) {
    LumoApp &app = take("old", "");
    app.changeId("new");
    EXPECT_EQ(store.getModel<LumoApp>("old"), nullptr);
    EXPECT_EQ(store.getModel<LumoApp>("new"), &app);
}

TEST_F(StoreTest, theSignedInUserIsNoOrdinaryOne) {
    store.findOrCreate<LumoMe>("1");
    // LumoMe derives from LumoUser, but records are listed under their exact class.
    EXPECT_TRUE(store.getModelsOfType<LumoUser>().empty());
    EXPECT_EQ(store.getModelsOfType<LumoMe>().size(), 1u);
}

TEST_F(StoreTest, collectionsComeByIdOrAsLists) {
    const auto take = [](const QJsonObject &payload) { return AppService::instance().processAppData(payload); };
    // The key serves as id only where the payload has none: the first becomes 1, the second keeps
    // its own id, other.
    const QJsonObject byId{{"1", QJsonObject{{"appName", "one"}}}, {"2", QJsonObject{{"id", "other"}}}};
    ASSERT_EQ(processMultipleModelsWithData(byId, "appId", take).size(), 2u);
    EXPECT_EQ(store.getModel<LumoApp>("1")->displayName(), "one");
    EXPECT_TRUE(store.getModel<LumoApp>("other"));
    // An entry without any id gives no model and is left out of the result, so one of two remains.
    EXPECT_EQ(processMultipleModelsWithData(QJsonArray{QJsonObject{{"id", "3"}}, QJsonObject()}, "appId", take).size(),
              1u);
}

// The work for each record must not grow with their number.
TEST_F(StoreTest, thousandsOfRecordsAreTakenInAtOnce) {
    const auto workFor = [&](int count) {
        const std::clock_t start = std::clock(); // of the processor: others may be busy, too
        // The count is part of the id, so 500/0 and 5000/0 differ and the second round creates all
        // its records: 5500 in the end.
        for (int i = 0; i < count; ++i)
            take(QString::number(count) + '/' + QString::number(i), "name");
        queue.releaseSignalDispatchQueue();
        return double(std::clock() - start);
    };
    const double few = workFor(500), many = workFor(5000);
    // Ten times the records may take up to forty times as long, which leaves room for noise. Work
    // that grew with the square would take about a hundred times as long.
    EXPECT_LT(many, 10 * few * 4);
    EXPECT_EQ(store.getModelsOfType<LumoApp>().size(), 5500u);
}
