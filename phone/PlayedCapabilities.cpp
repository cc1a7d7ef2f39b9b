#include "PlayedCapabilities.h"

#include "noteSent.h"
#include "offerToSend.h"

#include <QDir>

void PlayedCapabilities::sendMsgWithTwitter(const QString &message) {
    offerToSend({.service = "Twitter", .text = message, .choices = {"Tweet"}});
}
void PlayedCapabilities::postPictureOnTwitter(const QString &message, const QImage &picture) {
    offerToSend({.service = "Twitter", .text = message, .choices = {"Tweet"}, .picture = picture});
}

void PlayedCapabilities::sendMsgWithSms(const QString &message, const QString &recipient) {
    offerToSend({.service = "Messages",
                 .text = recipient.isEmpty() ? message : "To " + recipient + ": " + message,
                 .choices = {"Send"}});
}

void PlayedCapabilities::postPictureOnInstagram(const QString &message, const QImage &picture, QRect) {
    offerToSend({.service = "Instagram", .text = message, .choices = {"Share"}, .picture = picture});
}

void PlayedCapabilities::saveOnDisk(const QImage &picture, std::function<void(bool isSaved)> done) {
    Sheets::instance().ask({.service = "Photos", .text = "Keep this picture?", .choices = {"Save"}, .picture = picture},
                           [picture, done = std::move(done)](const SheetAnswer &answer) {
                               const QDir photos(World::current().dataFolder + "/photos");
                               const QString file =
                                   photos.filePath(QString::number(photos.entryList(QDir::Files).size()) + ".png");
                               const bool isSaved =
                                   answer.ending == SheetAnswer::Chosen && photos.mkpath(".") && picture.save(file);
                               if (isSaved)
                                   noteSent("Photos", file);
                               done(isSaved);
                           });
}

void PlayedCapabilities::redirecToRating(const QString &appId, const QString &appName) {
    offerToSend({.service = "Store",
                 .text = "Five stars for " + (appId.isEmpty() ? appName : appId) + '?',
                 .choices = {"Rate it"}});
}
