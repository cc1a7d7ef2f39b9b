/*
 * Stands in for the apps a phone would hand texts, pictures and addresses to. Most calls just word
 * an offer with the service, the text and one button, and give it to offerToSend(). Addresses with
 * an unknown scheme go on to the base class. Saving a picture asks through a sheet of its own,
 * because the caller waits to hear whether a file was written.
 */
#include "PlayedCapabilities.h"

#include "noteSent.h"
#include "offerToSend.h"

#include <map>
#include <QDir>
#include <QUrl>

namespace {

// Empty when the system opens it.
QString appFor(const QString &address) {
    static const std::map<QString, QString> APPS{{"cadenzo", "Cadenzo"}, {"parlezo", "Parlezo"}, {"market", "Market"}};
    const auto app = APPS.find(QUrl(address).scheme());
    return app == APPS.end() ? QString() : app->second;
}

} // namespace

bool PlayedCapabilities::canOpenURL(const QString &address) const {
    // Asks the same table as openURL(), so what is promised here is also what gets opened there.
    return !appFor(address).isEmpty() || NativeCapabilities::canOpenURL(address);
}
void PlayedCapabilities::openURL(const QString &address) {
    const QString app = appFor(address);
    if (app.isEmpty())
        NativeCapabilities::openURL(address);
    else
        offerToSend({.service = app, .text = app + " would start with " + address, .choices = {"Open"}});
}

void PlayedCapabilities::sendMsgWithTwitter(const QString &message) {
    offerToSend({.service = "Twitter", .text = message, .choices = {"Tweet"}});
}
void PlayedCapabilities::postPictureOnTwitter(const QString &message, const QImage &picture) {
    offerToSend({.service = "Twitter", .text = message, .choices = {"Tweet"}, .picture = picture});
}

void PlayedCapabilities::sendMsgWithSms(const QString &message, const QString &recipient) {
    // A text message has no separate field for the recipient, so a known one is put in front: "To
    // Ann: Hello".
    offerToSend({.service = "Messages",
                 .text = recipient.isEmpty() ? message : "To " + recipient + ": " + message,
                 .choices = {"Send"}});
}

// The rectangle has no name because the sheet has no use for the place the picture comes from.
void PlayedCapabilities::postPictureOnInstagram(const QString &message, const QImage &picture, QRect) {
    offerToSend({.service = "Instagram", .text = message, .choices = {"Share"}, .picture = picture});
}

void PlayedCapabilities::saveOnDisk(const QImage &picture, std::function<void(bool isSaved)> done) {
    Sheets::instance().ask({.service = "Photos", .text = "Keep this picture?", .choices = {"Save"}, .picture = picture},
                           [picture, done = std::move(done)](const SheetAnswer &answer) {
                               // Looked up when the player answers, not when the sheet opens, so
                               // the number is free at the time of saving.
                               const QDir photos(World::current().dataFolder + "/photos");
                               int number = 0;
                               // Takes the lowest free number: with 0.png and 1.png there, the
                               // picture becomes 2.png. A folder that does not exist yet has no
                               // files, which gives 0.png.
                               while (photos.exists(QString::number(number) + ".png"))
                                   ++number;
                               const QString file = photos.filePath(QString::number(number) + ".png");
                               // The order counts: without consent neither the folder nor the file
                               // is made, and the folder has to be there before the picture is
                               // saved.
                               const bool isSaved =
                                   answer.ending == SheetAnswer::Chosen && photos.mkpath(".") && picture.save(file);
                               if (isSaved)
                                   noteSent("Photos", file);
                               // Told in every case, with false when the player declined or the
                               // file could not be written.
                               done(isSaved);
                           });
}

void PlayedCapabilities::redirecToRating(const QString &appId, const QString &appName) {
    offerToSend({.service = "Store",
                 .text = "Five stars for " + (appId.isEmpty() ? appName : appId) + '?',
                 .choices = {"Rate it"}});
}

void PlayedCapabilities::redirectToPageId(const QString &pageId) {
    offerToSend({.service = "Facebook", .text = "The page of " + pageId, .choices = {"Like it"}});
}
