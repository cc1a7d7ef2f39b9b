/*
 * Loads pictures from a local HTTP server and decodes damaged ones. encoded() makes the small test
 * files; loadPicture() reports a picture or the name of a failure, while decodePicture() answers
 * with a null image when it fails.
 */
#include "platform/net/Picture.h"
#include "platform/World.h"
#include "support/HttpServer.h"
#include "support/LogLines.h"
#include "support/pictureFile.h"

#include <gtest/gtest.h>

namespace {

QByteArray encoded(const char *format, QSize size = {8, 5}) {
    QImage picture(size, QImage::Format_ARGB32);
    picture.fill(QColor(200, 100, 50));
    picture.setPixelColor(3, 2, Qt::blue);
    return pictureFile(picture, format);
}

} // namespace

TEST(Picture, comesFromAnAddress) {
    World world(Clock::Mode::ByHand, {});
    HttpServer server;
    server.on("/photo", encoded("jpeg"));
    server.on("/drawing", encoded("bmp"));
    QStringList log;
    for (const char *path : {"/photo", "/drawing", "/none"}) {
        loadPicture(server.url(path), [&](const QImage &picture, const QString &failure) {
            log << QString::number(picture.width()) + failure;
        });
        // Lets the answer arrive before the next request, so the log keeps the order of the paths.
        world.clock.settle();
    }
    EXPECT_EQ(log.join(", "), "8, 0DecodeError, 0ContentNotFoundError");
}

TEST(Picture, aDamagedOneDoesNoHarm) {
    const LogLines quiet;
    for (const char *format : {"png", "jpeg"}) {
        const QByteArray bytes = encoded(format);
        const QImage whole = decodePicture(bytes);
        EXPECT_EQ(whole.size(), QSize(8, 5));
        for (int place = 0; place < bytes.size(); ++place) {
            const QImage cut = decodePicture(bytes.left(place));
            EXPECT_TRUE(cut.isNull() || cut == whole) << format << " cut at " << place;
            // A changed file may still decode to another picture, unlike a cut one, so only its
            // size is limited here.
            for (const int change : {0x01, 0xff}) {
                QByteArray changed = bytes;
                changed[place] = char(changed[place] ^ change);
                const QImage picture = decodePicture(changed);
                EXPECT_LE(qint64(picture.width()) * picture.height(), 4096 * 4096);
            }
        }
    }
    // 20 million pixels, above the 4096 * 4096 = 16,777,216 of the check before.
    EXPECT_TRUE(decodePicture(encoded("png", {20'000, 1000})).isNull()) << "larger than any screen";
}
