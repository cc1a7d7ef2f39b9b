/*
 * Checks that player pictures are loaded once, kept, asked for again after a failure, and laid on
 * white. The fixture has a server of its own and a clock moved by hand, so a picture that is not
 * there yet arrives only when the clock settles. The callbacks write a name and a colour into a
 * shared log, which is emptied by reading it.
 */
#include "logic/pictures/PictureManager.h"

#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"
#include "support/pictureFile.h"

#include <gtest/gtest.h>

namespace {

QByteArray png(QColor color) {
    QImage picture(70, 70, QImage::Format_ARGB32);
    picture.fill(color);
    return pictureFile(picture);
}

struct Pictures : testing::Test {
    World world{Clock::Mode::ByHand, {}};
    HttpServer server;
    QStringList log;

    // One pixel is enough to tell the pictures apart, since each is filled with a single colour.
    PictureManager::Callback note(const QString &name) {
        return [this, name](const QImage &picture) { log << name + ' ' + picture.pixelColor(5, 5).name(); };
    }
    // Leaves the log empty, so that the next check sees only what has come since.
    QString heard() { return std::exchange(log, {}).join(", "); }
};

} // namespace

TEST_F(Pictures, ofOneAddressAreLoadedOnceAndKept) {
    server.on("/ann", png(Qt::red));
    const QString url = server.url("/ann").toString();
    PictureManager::loadPlayerPicture("ann", url, note("row"));
    PictureManager::loadPlayerPicture("ann", url, note("header"));
    EXPECT_EQ(heard(), "") << "it has yet to come";
    world.clock.settle();
    EXPECT_EQ(heard(), "row #ff0000, header #ff0000");
    PictureManager::loadPlayerPicture("ann", url, note("later"));
    EXPECT_EQ(heard(), "later #ff0000") << "at once";
    EXPECT_EQ(server.count("/ann"), 1);
}

TEST_F(Pictures, areAskedForAgainAfterAFailure) {
    LogLines quiet;
    const QString url = server.url("/ann").toString();
    // Nothing is served at this address yet, so the load fails and this callback is never run.
    PictureManager::loadPlayerPicture("ann", url, note("first"));
    world.clock.settle();
    server.on("/ann", png(Qt::transparent));
    PictureManager::loadPlayerPicture("ann", url, note("second"));
    world.clock.settle();
    EXPECT_EQ(heard(), "second #ffffff") << "on white ground";
}

TEST_F(Pictures, mayAskForOthersAsTheyCome) {
    server.on("/ann", png(Qt::red));
    server.on("/bob", png(Qt::blue));
    PictureManager::loadPlayerPicture("ann", server.url("/ann").toString(), [this](const QImage &) {
        // The address leads nowhere, so this can be answered only with the picture kept for ann,
        // and that while her callbacks are still being run.
        PictureManager::loadPlayerPicture("ann", "unused", note("same"));
        PictureManager::loadPlayerPicture("bob", server.url("/bob").toString(), note("other"));
    });
    world.clock.settle();
    EXPECT_EQ(heard(), "same #ff0000, other #0000ff");
}

TEST_F(Pictures, haveASmallEdition) {
    // The size is joined with & where the address already has a query, and with ? where it has
    // none.
    EXPECT_EQ(PictureManager::smallEdition("http://host/a?id=3"), "http://host/a?id=3&width=70&height=70");
    EXPECT_EQ(PictureManager::smallEdition("http://host/a"), "http://host/a?width=70&height=70");
    EXPECT_EQ(PictureManager::smallEdition("http://graph.facebook.com/3/picture"),
              "http://graph.facebook.com/3/picture");
}
