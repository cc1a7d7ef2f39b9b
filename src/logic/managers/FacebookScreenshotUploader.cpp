/*
 * Publishes one picture in three chained steps: get the publish permission, find or make the
 * album, send the picture as a JPEG. Both the album and the picture go through `post`, which adds
 * the access token and takes an "id" in the answer as the sign of success. `mapResult` then puts
 * an event name in the place of the network's error text, which goes to the log, so the caller can
 * tell which step failed.
 */
#include "logic/managers/FacebookScreenshotUploader.h"

#include "logic/controller/ScreenshotController.h"
#include "logic/Game.h"
#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/pictures/noHigherThan.h"
#include "platform/data/Json.h"
#include "platform/data/JsonReader.h"
#include "platform/net/Form.h"
#include "platform/net/HttpTransport.h"

#include <QBuffer>

namespace {

ScreenshotController &controller() {
    return *Game::instance().screenshotController;
}

Future<> askPermission() {
    Game &game = Game::instance();
    if (game.hasFacebookPublishPermissions()) {
        Logger::info("Already have publish permission");
        return Future<>::completed();
    }
    Logger::info("Ask for publish permission");
    // Both callbacks hold a copy of this handle, so whichever runs settles the future that was
    // returned long before.
    const TriggerFuture<> answer;
    game.askFacebookPublishPermissionsIfNecessary(
        "create album",
        [answer] {
            Logger::info("Player gave publish permission");
            answer.complete();
        },
        [answer] {
            Logger::info("Player denied publish permission");
            answer.fail(FacebookScreenshotUploader::PERMISSION_DENIED_ERROR_EVENT);
        },
        true, Game::WhileAsking::LeaveScreen);
    return answer;
}

// Brings every outcome into one shape, so that `post` need only look for an id: a failed request
// becomes an object with just "error", and text that is not JSON an empty one.
JsonReader read(const HttpAnswer &answer) {
    if (!answer.succeeded()) {
        Logger::warn("Graph api call",
                     "IOErrorEvent " + QString::number(answer.status) + ' ' + answer.failure + ' ' + answer.text());
        return QJsonObject{{"error", answer.failure}};
    }
    const auto json = parseJson(answer.text());
    if (!json)
        Logger::warn("Graph api call", "Wrong data sent");
    return JsonReader(json.value_or(QJsonObject()));
}

// Succeeds with the id that the network gives to what it has got.
Future<QString> post(const QString &path, QJsonObject fields, const std::optional<HttpFile> &file = {}) {
    // Read anew for each request and put into the by-value copy, so the caller's fields never hold
    // the token.
    fields["access_token"] = controller().getAccessToken();
    const TriggerFuture<QString> id;
    // A log-out ends it: the next player has an album of their own.
    const auto onAnswer = [id](const HttpAnswer &answer) {
        const JsonReader sent = read(answer);
        // The id alone decides: {"id":"12"} succeeds with "12", while an answer without one fails
        // with the text of its "error".
        sent.text("id").isEmpty() ? id.fail(jsonText(sent.value("error"))) : id.complete(sent.text("id"));
    };
    HttpTransport::instance().send(
        {.method = HttpRequest::Post, .url = GameConfig::GRAPH_API_URL + '/' + path, .fields = fields, .file = file},
        Game::instance().ofPlayer.guard(onAnswer));
    return id;
}

Future<QString> findAlbum() {
    // With an id saved by an earlier upload no request is made, so later pictures join the same
    // album.
    if (const QString known = controller().getAlbumId(); !known.isEmpty()) {
        Logger::info("Album already created", known);
        return Future<QString>::completed(known);
    }
    const QString name = FacebookScreenshotUploader::ALBUM_NAME;
    Logger::info("Create album", name);
    return post("me/albums", {{"name", name},
                              {"message", GameConstants::SHARE_TO_RIGHT_STORE.value()},
                              {"privacy", R"({"value":"EVERYONE"})"}})
        .mapResult([](const Either<QString> &album) {
            if (album.isLeft()) {
                Logger::error("Create album failed", album.getLeft());
                return Either<QString>::Left(FacebookScreenshotUploader::ALBUM_CREATION_ERROR_EVENT);
            }
            Logger::info("Album created", album.getRight());
            controller().saveAlbumId(album.getRight());
            return album;
        });
}

QByteArray jpeg(const QImage &picture) {
    constexpr int QUALITY = 90;
    // The buffer needs no opening here, as Qt's image writer opens a closed device for writing.
    QBuffer file;
    picture.save(&file, "JPG", QUALITY);
    return file.data();
}

} // namespace

FacebookScreenshotUploader::FacebookScreenshotUploader(QImage picture, QString tags, QString comment)
    : _picture(std::move(picture))
    , _tags(std::move(tags))
    , _comment(std::move(comment)) {}

Future<> FacebookScreenshotUploader::publish() const {
    Logger::info("FacebookScreenshotUploader", "Start publishing");
    // The step holds a copy of the whole uploader, since this object may be destroyed while the
    // permission or the album is awaited.
    return askPermission().chain([] { return findAlbum(); }).chain([sent = *this](const QString &album) {
        return sent.upload(album);
    });
}

Future<> FacebookScreenshotUploader::upload(const QString &album) const {
    constexpr int LARGEST_HEIGHT = 640;
    const QString name = "picture.jpg";
    QJsonObject fields{{"filename", name}};
    if (!_comment.isEmpty())
        fields["message"] = _comment;
    // Tests for null, unlike the comment above: tags that are empty but not null are still sent.
    if (!_tags.isNull())
        fields["tags"] = _tags;
    Logger::info("Upload picture");
    // The album's id becomes a part of the path, so it is encoded lest a character such as a slash
    // change the address.
    return post(encodeComponent(album) + "/photos", fields,
                HttpFile{"Filedata", name, "application/octet-stream", jpeg(noHigherThan(LARGEST_HEIGHT, _picture))})
        .mapResult([](const Either<QString> &photo) {
            if (photo.isLeft()) {
                Logger::error("Upload picture failed", photo.getLeft());
                return Either<Nothing>::Left(PICTURE_UPLOAD_ERROR_EVENT);
            }
            Logger::info("Picture uploaded", photo.getRight());
            return Either<Nothing>::Right({});
        });
}
