/*
 * Takes a picture of the game through the ways of publishing it: as an upload to Facebook, through
 * the sheets of other apps, over the result of a high score, and into the photos of the phone.
 * Facebook's permission comes from Wall, its requests go to the test server, and the other apps
 * are played by HeldSheets, which keep a request until the test answers it. The tests check the
 * text and picture that arrive, and that the game tells the outcome and returns home.
 */
#include "logic/controller/ScreenshotController.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/records/photoTags.h"
#include "logic/records/ScreenshotData.h"
#include "logic/texts/TranslationManager.h"
#include "main/HeldSheets.h"
#include "main/PlayedGame.h"
#include "platform/device/DeviceFacts.h"
#include "PlayedCapabilities.h"

#include <gtest/gtest.h>
#include <QFile>
#include <QPainter>

namespace {

// Somebody is signed in at Facebook.
struct Wall final : IFacebook {
    bool isLogIn() const override { return true; }
    QString getAccessToken() const override { return "eva"; }
    // As long as a test leaves `permission` empty, the game counts as permitted and has no reason
    // to ask. Asking then would read an empty optional, so a test that wants the question must
    // fill it first.
    bool hasPermissions(const QStringList &) const override { return !permission; }
    Future<> askPublishPermissions(const QStringList &) override { return *permission; }

    std::optional<TriggerFuture<>> permission; // to be asked for, if it is there
};

struct Publishing : testing::Test {
    Publishing() { hub.facebookInterface = wall; }

    // From the picture to the screen of the network.
    void publishOn(const char *network) {
        hub.screenshotController->showScreenshotPublishOptions(shot, "Quiz result");
        game.wait(1000);
        game.choose(QByteArray("content.") + network);
    }
    bool says(const char *key) const { return game.says(TranslationManager::getText(key)); }
    bool isHome() const { return hub.screenManager->isPlayScreen(); }
    // What has arrived at Facebook last.
    HttpServer::Request photo() const { return server.server.last("/graph/1/photos"); }

    backend::Backend server;
    // Has to stand above `game`: building the game runs the lambda that sets this pointer.
    // Declared below it, the pointer would be reset to null afterwards.
    HeldSheets *sheets = nullptr;
    PlayedGame game{server, {640, 960}, [this](World &world) {
                        sheets = &HeldSheets::of(world);
                        world.add<NativeCapabilities, PlayedCapabilities>();
                    }};
    Game &hub = Game::instance();
    const std::shared_ptr<Wall> wall = std::make_shared<Wall>();
    // Needs the running game for its picture, so it comes after it. The frame is copied, as the
    // stage goes on drawing.
    ScreenshotData shot{[this] {
                            game.stage.draw();
                            return game.stage.frame().copy();
                        }(),
                        "Ann won at Trivella!\nAnn: 2315\nMaya L.: 1840", "I won at #Trivella!", photoTags({"eva"})};
};

} // namespace

TEST_F(Publishing, onFacebookTheFirstPictureMakesTheAlbum) {
    publishOn("facebookButton");
    game.savePicture("PublishFacebook");
    game.type("textInput", "Who can beat me?");
    game.choose("showOffButton");
    EXPECT_TRUE(says("SCREENSHOT_UPLOADED"));
    game.savePicture("PublishFacebookDone");
    EXPECT_EQ(server.server.last("/graph/me/albums").fields["name"], "Trivella");
    // The server keeps the id of the new album, which lets the second upload do without making
    // another.
    EXPECT_EQ(server.server.last("/game/user/albumid/").fields["albumId"], "1");
    EXPECT_EQ(photo().fields["message"], "Who can beat me?");
    EXPECT_EQ(photo().fields["tags"], R"([{"tag_uid":"eva"}])");
    const QByteArray form = photo().body;
    // A JPEG begins with the bytes FF D8, so everything before them in the form is skipped. The
    // picture of 640 x 960 has been shrunk to a height of 640, which makes it 640 * 640 / 960 =
    // 426 wide, rounded down.
    EXPECT_EQ(QImage::fromData(form.mid(form.indexOf("\xFF\xD8"))).size(), QSize(426, 640));
    game.wait(3000);
    EXPECT_TRUE(isHome());

    shot.tags = photoTags({""});
    publishOn("facebookButton");
    game.choose("showOffButton");
    EXPECT_TRUE(says("SCREENSHOT_UPLOADED"));
    EXPECT_EQ(server.server.count("/graph/me/albums"), 1);
    EXPECT_FALSE(photo().fields.contains("message")) << "the field only showed its hint";
    // The default "none" tells a field that was left out from one that was sent.
    EXPECT_EQ(photo().fields.value("tags", "none"), "");
    // The screen would also leave by itself after about three seconds. Waiting four shows that
    // this doesn't happen on top of the key.
    Play::press(Qt::Key_Back);
    game.wait(4000);
    EXPECT_TRUE(isHome()) << "it goes back once";
}

TEST_F(Publishing, whateverFailsOnTheWayToFacebookIsTold) {
    const char *const albums = "/graph/me/albums", *const photos = "/graph/1/photos";
    const QJsonObject refusal{{"error", QJsonObject{{"message", "no"}}}};
    // The order matters: an album is made only while there is none, so the two failures of the
    // album must come before an upload gets as far as the photo. The last row sends no complete
    // answer at all and needs patience until the game gives up.
    const struct {
        const char *path;
        HttpServer::Answer answer;
        const char *told;
        double patience = 0;
    } cases[]{
        {albums, {refusal, 400}, "ERROR_CREATING_ALBUM"},
        {albums, "<html>", "ERROR_CREATING_ALBUM"},
        {photos, refusal, "ERROR_UPLOADING_PICTURE"},
        {photos, HttpServer::Answer("").stalledAt(HttpServer::Answer::FIRST), "ERROR_UPLOADING_PICTURE", 60'000},
    };
    for (const auto &[path, answer, told, patience] : cases) {
        server.next(path, answer);
        publishOn("facebookButton");
        game.choose("showOffButton");
        if (patience > 0) {
            EXPECT_TRUE(says("UPLOADING_SCREENSHOT"));
            game.wait(patience);
        }
        EXPECT_TRUE(says(told)) << path;
        game.wait(3000);
        EXPECT_TRUE(isHome());
    }

    // From here on the game has to ask for permission, and the question stays open until it is
    // failed below.
    wall->permission.emplace();
    publishOn("facebookButton");
    game.choose("showOffButton");
    wall->permission->fail(LumoSdkErrors::CANCELLED_BY_USER);
    game.wait(1000);
    EXPECT_TRUE(says("SCREENSHOT_PUBLISH_STREAM_PERMISSION_DENIED"));
    game.savePicture("PublishFacebookRefused");
    game.wait(3000);
    EXPECT_TRUE(isHome());
}

TEST_F(Publishing, theAppsOfOtherNetworksTakeTextAndPicture) {
    publishOn("twitterButton");
    // The counter shows what is left of 119 characters. The text offered has 19, which leaves 100,
    // and the four of " Yes" bring it to 96.
    EXPECT_TRUE(game.says("100/119"));
    game.type("textInput", " Yes");
    EXPECT_TRUE(game.says("96/119"));
    game.savePicture("PublishTwitter");
    game.choose("showOffButton");
    ASSERT_EQ(sheets->asked.size(), 1u);
    EXPECT_EQ(sheets->asked[0].sheet.text, "I won at #Trivella! Yes");
    EXPECT_EQ(sheets->asked[0].sheet.picture.size(), QSize(640, 960));
    sheets->choose("Tweet");
    QFile log(game.world.dataFolder + "/phone.log");
    ASSERT_TRUE(log.open(QFile::ReadOnly));
    EXPECT_EQ(log.readAll(), "Twitter: I won at #Trivella! Yes [picture]\n");
    game.choose("backButton");
    EXPECT_TRUE(isHome());

    DeviceFacts::instance().manufacturer = "iOS";
    shot.card = {10, 100, 620, 830};
    // The last pixel of a QRect belongs to it, so going back 19 gives a square of 20 that ends
    // exactly in the corner of the card.
    for (const QPoint corner : {shot.card.topLeft(), shot.card.bottomRight() - QPoint(19, 19)})
        QPainter(&shot.screenshot).fillRect(QRect(corner, QSize(20, 20)), Qt::red);
    publishOn("instagramButton");
    game.savePicture("PublishInstagram");
    game.choose("showOffButton");
    // Shrunk to a height of 640, the card of 620 x 830 is about 478 wide and, in the middle,
    // begins at 81. Its red corners are then about 15 wide, and the two points below lie well
    // inside them.
    const QImage square = sheets->asked.at(0).sheet.picture;
    EXPECT_EQ(square.size(), QSize(640, 640));
    for (const QPoint corner : {QPoint(88, 6), QPoint(551, 633)})
        EXPECT_EQ(square.pixelColor(corner), Qt::red) << "nothing of the card is cut off";
    sheets->cancel();
    // The file is still open and reads on from where the first look ended, so nothing here means
    // that the cancelled sheet has added no line.
    EXPECT_EQ(log.readAll(), "");
}

TEST_F(Publishing, aHighScoreIsPublishedOverTheResult) {
    wall->permission.emplace();
    const auto open = [&](const char *media) {
        hub.sharingScreens.showHighScorePublishPopup(media, shot);
        game.wait(1000);
    };
    open("facebook");
    game.type("textInput", "Applause!");
    game.choose("facebookBTN");
    EXPECT_TRUE(says("UPLOADING_SCREENSHOT")) << "while the permission is asked for";
    wall->permission->complete();
    game.wait(1000);
    EXPECT_TRUE(says("SCREENSHOT_UPLOADED"));
    EXPECT_EQ(photo().fields["message"], "Applause!");
    game.wait(3000);
    // The pop-up goes by itself after its message, and the play screen is underneath.
    EXPECT_FALSE(says("SCREENSHOT_UPLOADED"));
    EXPECT_TRUE(isHome());

    open("twitter");
    game.choose("twitterBTN");
    EXPECT_EQ(sheets->asked.at(0).sheet.text, "") << "the field only showed its hint";
    Play::press(Qt::Key_Back);
    // find() throws if there is no such part, which proves that the Back key has closed the
    // pop-up.
    EXPECT_THROW(game.find("twitterBTN"), std::runtime_error);
}

TEST_F(Publishing, aPictureIsKeptOnThePhone) {
    // Starts empty, so that a callback that hasn't come differs from one that reports a failure.
    std::optional<bool> isSaved;
    const auto save = [&] {
        NativeCapabilities::instance().saveOnDisk(shot.screenshot, [&](bool is) { isSaved = is; });
    };
    save();
    sheets->fail();
    EXPECT_EQ(isSaved, false);
    save();
    sheets->choose("Save");
    EXPECT_EQ(isSaved, true);
    // The failed attempt has used up no number: the first picture that is really kept is 0.png.
    EXPECT_EQ(QImage(game.world.dataFolder + "/photos/0.png").size(), QSize(640, 960));
}
