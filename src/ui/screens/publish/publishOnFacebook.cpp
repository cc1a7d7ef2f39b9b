/*
 * Uploads a picture with its comment and turns the answer into a plate for the player. The upload
 * starts a frame after the waiting plate is put up; outcome then logs a success or a denied
 * permission and picks the message, and a timer closes.
 */
#include "ui/screens/publish/publishOnFacebook.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/FacebookScreenshotUploader.h"
#include "logic/records/ScreenshotData.h"
#include "ui/fill.h"
#include "ui/screens/welcome/entries.h"
#include "ui/widgets/SendingMessageTootlipUtil.h"

namespace {

NodePtr permissionDenied() {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::SCREENSHOT_PERMISSION_DENIED_EVENT);
    const auto plate = Clips::make("PermissionDeniedMessage");
    fill(*plate, {{"permissionTextfield", "SCREENSHOT_PUBLISH_STREAM_PERMISSION_DENIED"},
                  {"postTextfield", "PUBLISH_STREAM_NAME"}});
    return plate;
}

// A right side is success. On the left stands the name of the failure: a denied permission gets
// its own plate, a failed album its own text, and whatever else comes counts as a failed upload.
NodePtr outcome(const Either<Nothing> &result, const QJsonObject &details) {
    if (result.isRight()) {
        Game::instance().trackerManager->logEvent(AnalyticsConstants::FACEBOOK_SCREENSHOT_UPLOADED_EVENT, details);
        return SendingMessageTootlipUtil::createSuccessMessage("SCREENSHOT_UPLOADED");
    }
    const QString &failure = result.getLeft();
    if (failure == FacebookScreenshotUploader::PERMISSION_DENIED_ERROR_EVENT)
        return permissionDenied();
    return SendingMessageTootlipUtil::createErrorMessage(
        failure == FacebookScreenshotUploader::ALBUM_CREATION_ERROR_EVENT ? "ERROR_CREATING_ALBUM"
                                                                          : "ERROR_UPLOADING_PICTURE");
}

} // namespace

void publishOnFacebook(Node &clip, Context &context, const ScreenshotData &data, const QJsonObject &details,
                       std::function<void()> close) {
    const auto &comment = *clip.child<ZefTextField>("textInput");
    QJsonObject told = details;
    // A field that still drops its text on focus counts as untouched, so its message is told as
    // the default.
    told["message"] = comment.removeTextOnFocus ? "default" : "custom";
    Node &plate = *clip.child("plate");
    SendingMessageTootlipUtil::show(plate, SendingMessageTootlipUtil::createSendingMessage("UPLOADING_SCREENSHOT"));
    // The comment is read now, so what is typed during the wait changes nothing.
    const FacebookScreenshotUploader uploader(data.screenshot, data.tags, entryOf(comment));
    // Once the plate shows, as it takes a moment to pack the picture.
    context.nextFrame([=, &plate, &context] {
        // Plate and context are captured by reference and must outlive the wait; the guard ties
        // the answer to the context.
        context.guard(uploader.publish()).onResult([=, &plate, &context](const Either<Nothing> &result) {
            constexpr double TIME_TO_READ = 3000;
            SendingMessageTootlipUtil::show(plate, outcome(result, told));
            context.after(TIME_TO_READ, close);
        });
    });
}
