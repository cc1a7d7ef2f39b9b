#include "logic/controller/ProfileController.h"

#include "logic/Game.h"

void ProfileController::reportProfile(const QString &facebookId) {
    _game.serverCallManager.reportProfile(_game.getUserId(), facebookId);
}

void ProfileController::updateUserWithUnLike(const QString &likeId) {
    if (const auto profile = _game.profileProxy.getProfileDetails(_game.getUserId()))
        profile->updateWithUnLike(likeId);
}
