/*
 * Feeds hand-made RSS to the showtimes service and checks when it asks for data, which films and
 * cinemas it finds and which ticket links it builds. The fixture registers a fetcher that notes
 * each zip code and leaves its answer open until the test completes or fails it. Because the
 * service asks only once a day for a place, receive() first moves the wall clock on and then
 * requests and answers in one go.
 */
#include "logic/showtimes/FandangoUtils.h"
#include "logic/Settings.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/device/DeviceFacts.h"
#include "platform/World.h"
#include "support/LogLines.h"

#include <gtest/gtest.h>

namespace {

struct FandangoUtilsTest : testing::Test {
    struct Fetcher final : IFandangoDataFetcher {
        Future<QString> getFromZipCode(int zipCode) override {
            asked << zipCode;
            // Keeps the trigger and returns it as the future, so completing feed later answers the
            // latest request.
            return feed = TriggerFuture<QString>();
        }
        QList<int> asked;
        TriggerFuture<QString> feed;
    };

    FandangoUtilsTest() { showtimes.registerFetcher(fetcher); }
    // A cinema with its films by their names and pages.
    static QString item(const QString &id, const QString &description) {
        // The description is HTML inside XML and has to be escaped. Passing both values to one arg
        // call keeps a percent sign in the description from being taken for a placeholder.
        return QString("<item><title>Cinema %1</title><link>http://f.org/cinema_%1/times</link>"
                       "<description>%2</description></item>")
            .arg(id, description.toHtmlEscaped());
    }
    void goOnBy(qint64 milliseconds) { world.clock.setWallTime(world.clock.wallTime() + milliseconds); }
    void receive(const QString &items) {
        // About 27.8 hours, more than the day during which a place isn't asked for again.
        goOnBy(100'000'000);
        showtimes.getDataFromZipCode(94110);
        fetcher->feed.complete("<rss><channel><title>Near you</title>" + items + "</channel></rss>");
    }
    // "7 Salt: 1 2" for a film in two cinemas.
    QString films() const {
        QStringList all;
        for (const auto &[id, movie] : showtimes.getFandangoMovies()) {
            all << id + ' ' + movie->name + ':';
            for (const auto &theater : movie->getTheaters())
                all.last() += ' ' + theater->id;
        }
        return all.join(", ");
    }

    World world{Clock::Mode::ByHand, {}};
    FandangoUtils &showtimes = FandangoUtils::instance();
    const std::shared_ptr<Fetcher> fetcher = std::make_shared<Fetcher>();
    const LogLines log;
};

const QString SALT = R"(<a href="http://f.org/salt_7/about">Salt</a>)", TIN = R"(<a href="http://f.org/tin_8">Tin</a>)";

} // namespace

TEST_F(FandangoUtilsTest, asksOnceADayForEachPlace) {
    const auto ask = [this](int zipCode) { showtimes.getDataFromZipCode(zipCode); };
    // Zip code 0 is never asked for.
    ask(0);
    ask(94110);
    ask(10001); // the first answer has not come yet
    fetcher->feed.complete("<rss/>");
    // Already answered today, so it isn't asked for again, while 10001 was turned away above and
    // gets its first request now.
    ask(94110);
    ask(10001);
    fetcher->feed.fail();
    // A failure doesn't count as the day's answer, so the place may be asked for again at once.
    ask(10001);
    fetcher->feed.complete("<rss/>");
    // Exactly 24 hours, which is already enough for a new request.
    goOnBy(86'400'000);
    ask(10001);
    EXPECT_EQ(fetcher->asked, QList<int>({94110, 10001, 10001, 10001}));
}

TEST_F(FandangoUtilsTest, findsTheCinemasOfEachFilm) {
    // Only the first list of a cinema counts, so cinema 1 has Salt but not Tin. Cinema 3 is
    // dropped for its unclosed paragraph, the links of cinema 4 carry no film number, and the
    // repeated Tin of cinema 5 counts once. The film id is the number after the underscore, 7 in
    // salt_7/about.
    receive(item("1", "<p>Mill Lane 3</p><p>Open</p><ul>" + SALT + "</ul><ul>" + TIN + "</ul>") +
            item("2", "<ul>" + SALT + TIN + "</ul><p>Harbour</p>") + item("3", "<p>Closed<ul>" + SALT + "</ul>") +
            item("4", R"(<ul><a href="http://f.org/lost">Lost</a><a href="http://f.org/gone">Gone</a></ul>)") +
            item("5", "<ul>" + SALT + TIN + TIN + "</ul>"));
    EXPECT_EQ(films(), "7 Salt: 5 2 1, 8 Tin: 5 2");
    // Later cinemas in the feed come first, so back() is cinema 1; its address is the first
    // paragraph.
    EXPECT_EQ(showtimes.getFandangoMovies().at("7")->getTheaters().back()->address, "Mill Lane 3");
    // Broken XML leaves the known films in place, while a valid feed without items, as below,
    // clears them.
    receive("<item>");
    EXPECT_EQ(films(), "7 Salt: 5 2 1, 8 Tin: 5 2") << "nothing new was told";
    receive("");
    EXPECT_EQ(films(), "");
}

TEST_F(FandangoUtilsTest, linksToTheTickets) {
    const FandangoMovie movie("7", "Salt");
    // No link can be built before the addresses are set.
    EXPECT_EQ(movie.getReferralLink("2"), "");
    // One address ends in a slash and the other doesn't, yet both links must have exactly one
    // there. The & in the id has to be encoded as %26, or it would split the parameter.
    for (const auto &[name, value] : {std::pair("FANDANGO_MOBILE_URL", "http://m.org/"),
                                      {"FANDANGO_TICKETS_URL", "http://t.org"},
                                      {"FANDANGO_AFFILIATE_ID", "a&b"},
                                      {"FANDANGO_AFFILIATE_CODE", "c"}})
        Settings::instance().set(name, value);
    const QString desktop = "http://t.org/Transaction/Ticketing/redvines/ticketboxoffice.aspx?row_count=0&tid=2&mid=7"
                            "&wssaffid=a%26b&wssac=c";
    const QString phone = "http://m.org/THEATER_DETAILS?from=th_alltheaters&aid=THEATERNAME&ftms=true&ftheaterid=2"
                          "&fmovieid=7&wssaffid=a%26b&wssac=c";
    // Android and iPhone get the mobile page; an iPad gets the desktop one although its
    // manufacturer is iOS too.
    const std::tuple<const char *, const char *, QString> devices[]{
        {"", "Linux", desktop}, {"Android", "", phone}, {"iOS", "iPhone OS 7.1", phone}, {"iOS", "iPad", desktop}};
    for (const auto &[manufacturer, system, link] : devices) {
        DeviceFacts::instance().manufacturer = manufacturer;
        DeviceFacts::instance().operatingSystem = system;
        EXPECT_EQ(movie.getReferralLink("2"), link) << manufacturer << system;
    }
}
