/*
 * Checks when tracking events leave for the server and what they carry. Without a signed-in user
 * each event is a batch of its own; with one, events wait until the session ends, a timer runs
 * out, the app loses focus or an event is forced. The fixture runs a local server and a World over
 * a temporary folder, so start() makes a further run that finds the files of the last one. Time
 * stands still until a test settles or advances the clock.
 */
#include "lumosdk/services/tracking/TrackingService.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/database/ModelDatabaseService.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/server/LumoSDKRequest.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/app/AppService.h"
#include "lumosdk/services/tracking/LumoStandardEvents.h"
#include "lumosdk/services/tracking/LumoTrackingEvent.h"
#include "platform/data/Json.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

struct TrackingServiceTest : testing::Test {
    // The folder and the server come before world, so they are destroyed after it and outlast
    // whatever it still does with them.
    LogLines logged;
    QTemporaryDir folder;
    HttpServer server;
    std::unique_ptr<World> world;
    TrackingService *tracking = nullptr;

    TrackingServiceTest() {
        server.on("/api/tracking/event/batch", "{}");
        start();
    }
    void start() {
        world.reset();
        world = std::make_unique<World>(Clock::Mode::ByHand, folder.path());
        Lumo::config({"Trivella", "free_dev", "3.2", server.url("").toString()}, {});
        tracking = &TrackingService::instance();
    }
    // The record has to be in the store before its id is made the current one.
    void signIn() {
        Store::instance().findOrCreate<LumoMe>("1");
        Lumo::setMeID("1");
    }
    // The names of the events in each batch that has arrived since the last time.
    QString sent() {
        // Requests are on their way until the clock has settled, so this must come before they are
        // read. Taking the list out makes each call see new requests only.
        EXPECT_TRUE(world->clock.settle());
        QStringList batches;
        for (const auto &request : std::exchange(server.requests, {})) {
            QStringList names;
            for (const QJsonValue &event : parseJson(request.fields["eventData"])->toArray())
                names << event["eventName"].toString();
            batches << names.join(' ');
        }
        return batches.join(" | ");
    }
};

} // namespace

TEST_F(TrackingServiceTest, eventsGoOutAtOnceOrWaitForTheLogOut) {
    LumoStandardEvents::loginAttempt("email");
    // The first event of a session brings a sessionStart before it.
    EXPECT_EQ(sent(), "sessionStart | loginAttempt");
    signIn();
    tracking->trackEvent("two blanks here");
    tracking->trackEvent("other");
    EXPECT_EQ(sent(), "");
    tracking->endSession();
    // Leaving the session has already handed the batch over, so neither purging the calls nor the
    // reset may lose it.
    LumoSDKRequest::purgeCalls();
    Lumo::reset();
    // These are two events in one batch: the first blank of a name becomes an underscore, the
    // second stays.
    EXPECT_EQ(sent(), "two_blanks here other");
    tracking->trackEvent("next"); // what the purged batch held is not sent again
    EXPECT_EQ(sent(), "sessionStart | next");
}

TEST_F(TrackingServiceTest, aFailedBatchGoesWithTheNextOne) {
    signIn();
    server.on("/api/tracking/event/batch", HttpServer::Answer("no", 500));
    // This batch fails, so its events return to the queue, behind what was tracked in the
    // meantime. The next batch therefore holds the newer session first and then sessionStart and
    // first once more.
    tracking->trackEvent("first");
    tracking->endSession();
    tracking->trackEvent("meanwhile");
    EXPECT_EQ(sent(), "sessionStart first");
    server.on("/api/tracking/event/batch", "{}");
    tracking->endSession();
    EXPECT_EQ(sent(), "sessionStart meanwhile sessionStart first");
}

TEST_F(TrackingServiceTest, nothingOfAFormerPlayerGoesOutUnderTheNextToken) {
    signIn();
    // The refusal comes a second later, when the second player is already signed in. Events that
    // come back then belong to nobody present and must be dropped, not queued.
    server.on("/api/tracking/event/batch", HttpServer::Answer("no", 500).late(1000));
    tracking->trackEvent("of the first");
    tracking->endSession();
    Lumo::reset();
    Store::instance().findOrCreate<LumoMe>("2");
    Lumo::setMeID("2");
    world->clock.advance(1000);
    // Takes away the first player's own request, so that the last check sees the second batch
    // alone.
    sent();
    server.on("/api/tracking/event/batch", "{}");
    tracking->trackEvent("of the second");
    tracking->endSession();
    EXPECT_EQ(sent(), "sessionStart of_the second");
}

TEST_F(TrackingServiceTest, aShortAbsenceDoesNotEndTheSession) {
    tracking->start();
    EXPECT_EQ(sent(), "sessionStart");
    // Coming to the front without having left it starts no new session.
    ApplicationEvents::instance().activated.dispatch(); // as the window appears
    EXPECT_EQ(sent(), "");
    // Nine seconds away keep the session, ten end it. Each absence counts from its own
    // deactivation, so the two do not add up.
    const std::pair<double, const char *> absences[] = {{9'000, ""}, {10'000, "sessionStart"}};
    for (const auto &[absence, expected] : absences) {
        ApplicationEvents::instance().deactivated.dispatch();
        world->clock.advance(absence);
        ApplicationEvents::instance().activated.dispatch();
        EXPECT_EQ(sent(), expected) << absence;
    }
}

TEST_F(TrackingServiceTest, whatWaitsAlsoGoesOutByForceByTimeAndAtTheEnd) {
    tracking->start();
    EXPECT_EQ(sent(), "sessionStart");
    // The sessionStart has gone out already, so the batches from here on hold just the events
    // named.
    signIn();
    tracking->trackEvent("waits");
    // A forced event takes along what is waiting, in the order in which it was tracked.
    tracking->trackEvent("urgent", {}, true);
    EXPECT_EQ(sent(), "waits urgent");
    tracking->setBatchTimer(true, 500);
    tracking->trackEvent("timed");
    EXPECT_EQ(sent(), "");
    world->clock.advance(500);
    EXPECT_EQ(sent(), "timed");
    tracking->setBatchTimer(false);
    tracking->trackEvent("last");
    // With the timer off, even twenty seconds send nothing; the event waits for the loss of focus.
    world->clock.advance(20'000);
    EXPECT_EQ(sent(), "");
    tracking->setSendBatchOnFocusOut(true);
    ApplicationEvents::instance().deactivated.dispatch();
    EXPECT_EQ(sent(), "last");
    // Events that have been sent must leave the store, or they would go out again.
    EXPECT_TRUE(Store::instance().getModelsOfType<LumoTrackingEvent>().empty());
}

TEST_F(TrackingServiceTest, eventsThatTheDatabaseHasKeptGoOutInTheNextRun) {
    signIn();
    sent();
    tracking->trackEvent("kept", {{"by", "database"}});
    // The event has not been sent when the world ends, so it has to come from the folder. It must
    // be loaded before the session ends, as that is what sends it.
    start();
    ModelDatabaseService::loadModelsFromDatabase();
    signIn();
    tracking->start();
    tracking->endSession();
    // The batch may hold events of the new session too, so this looks for the one name only.
    EXPECT_TRUE(sent().contains("kept"));
}

TEST_F(TrackingServiceTest, standardEventsHaveTheirFields) {
    tracking->start();
    sent();
    LumoStandardEvents::pageView("shop", "home");
    LumoStandardEvents::exchangeTransaction({.name = "buy", .type = "shop"}, {{.skuId = "lives", .amount = 5}},
                                            {{.amount = 100, .resource = "coins"}}, {{"page", "cash"}});
    // Not sent(), which would empty the requests and keep the names alone.
    EXPECT_TRUE(world->clock.settle());
    QJsonArray events;
    for (const auto &request : server.requests)
        events.append(parseJson(request.fields["eventData"])->toArray().at(0));
    ASSERT_EQ(events.size(), 2);
    EXPECT_EQ(events.at(0)["pageSource"], "home");
    EXPECT_EQ(events.at(1)["eventName"], "economicTransaction");
    // The extra data lies beside the transaction, at the top of the event, not within it.
    EXPECT_EQ(events.at(1)["page"], "cash");
    EXPECT_EQ(events.at(1)["transaction"]["name"], "buy");
    EXPECT_EQ(events.at(1)["ins"][0]["skuId"], "lives");
    EXPECT_EQ(events.at(1)["outs"][0]["amount"], 100);
}

TEST_F(TrackingServiceTest, anInstallationKeepsItsId) {
    const auto idOfThisRun = [this] {
        tracking->start();
        EXPECT_TRUE(world->clock.settle());
        return parseJson(server.requests.back().fields["eventData"])->toArray().at(0)["installId"].toString();
    };
    const QString id = idOfThisRun();
    // A UUID in capitals, followed by the id of the app.
    EXPECT_TRUE(QRegularExpression("^[0-9A-F]{8}(-[0-9A-F]{4}){3}-[0-9A-F]{12}Trivella$").match(id).hasMatch())
        << id.toStdString();
    start();
    EXPECT_EQ(idOfThisRun(), id);
}

TEST_F(TrackingServiceTest, sharedLinksTellWhereTheyComeFrom) {
    // The parameters begin with & in either case, so a link without a query gets ?& and one with a
    // query just goes on. Without a user the id is the word null.
    EXPECT_EQ(tracking->addTrackingToURL("http://a.b/c"), "http://a.b/c?&source_userId=null&source_appId=Trivella");
    signIn();
    // The parameters go before the fragment, as what follows # is not sent to a server.
    EXPECT_EQ(tracking->addTrackingToURL("http://a.b/?d=1#e", "mail"),
              "http://a.b/?d=1&source_userId=1&source_appId=Trivella&source_ref=mail#e");
}

TEST_F(TrackingServiceTest, linksAreShortenedAndAdvertisementsReported) {
    sent();
    server.on("/api/tracking/link/encode", R"({"url": "http://s/1"})");
    server.on("/api/tracking/crosspromo/track", "{}");
    QString link;
    tracking->addTrackingAndShortenURL("http://a.b/c", "mail").onSuccess([&](const QString &url) { link = url; });
    tracking->trackCrossPromo("click", *AppService::instance().processAppData({{"appId", "Cadenzo"}}), "spring");
    EXPECT_TRUE(world->clock.settle());
    EXPECT_EQ(link, "http://s/1");
    ASSERT_EQ(server.requests.size(), 2u);
    // The server is given the link with its tracking parameters, not the bare one.
    EXPECT_EQ(server.requests[0].fields["url"], tracking->addTrackingToURL("http://a.b/c", "mail"));
    EXPECT_EQ(server.requests[1].fields["action"] + server.requests[1].fields["targetAppId"] +
                  server.requests[1].fields["ref"],
              "clickCadenzospring");
}
