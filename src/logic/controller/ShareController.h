#pragma once
#include "logic/controller/AbstractController.h"

#include <QJsonObject>
#include <QStringList>

// Tells others of the game.
class ShareController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void showInviteFriendPopUp();
    void sendShareInfoEmail(const QString &email);
    // Without ids the player picks the friends. Calls back with what came of it, empty when nothing did.
    void inviteFriendsFromFacebook(const QStringList &facebookIds, std::function<void(const QJsonObject &)> callback);

    // The player is asked for the right to publish only on some turns.
    bool getHasPlayedEnoughTurnToAskForFbSharePermission(bool force) const;
};
