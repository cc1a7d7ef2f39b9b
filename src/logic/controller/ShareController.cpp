#include "logic/controller/ShareController.h"

#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/IScreenManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/device/AddressGate.h"
#include "platform/files/StorageManager.h"
#include "platform/net/Form.h"

void ShareController::showInviteFriendPopUp() {
    _game.screenManager->showInviteFriendPopUp();
}

void ShareController::sendShareInfoEmail(const QString &email) {
    _game.trackerManager->logEvent("Invite Friend Email");
    QString body = TranslationManager::getEmailText("INVITE_FRIEND_TRIVELLA_EMAIL_BODY");
    body = replaceFirst(body, "{username}", _game.sessionController->getUsername());
    body = replaceFirst(body, "{defaultLink}", GameConstants::SHARE_ROOT_URL);
    const QString subject = TranslationManager::getText("INVITE_FRIEND_TRIVELLA_EMAIL_SUBJECT");
    AddressGate::instance().open(
        QString("mailto:%1?subject=%2&body=%3")
            .arg(encodeComponent(email).replace("%40", "@"), encodeComponent(subject), encodeComponent(body)));
}

void ShareController::inviteFriendsFromFacebook(const QStringList &facebookIds,
                                                std::function<void(const QJsonObject &)> callback) {
    _game.facebookInterface->inviteFriends(TranslationManager::getText("FACEBOOK_INVITE_MESSAGE"), facebookIds)
        .onResult([callback = std::move(callback)](const Either<QJsonObject> &outcome) {
            if (callback)
                callback(outcome.getRight());
        });
}

bool ShareController::getHasPlayedEnoughTurnToAskForFbSharePermission(bool force) const {
    const auto &constants = GameConstants::instance();
    const int offset = constants.askForPublishPermissionTurnOffset;
    const int turns = StorageManager::instance().loadObject("interstitials.file").toMap()["count"].toInt();
    return force || (constants.askForPublishPermissionEnabled && offset != 0 && turns % offset == 0);
}
