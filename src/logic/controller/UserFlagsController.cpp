/*
 * Reads and changes the player's flags on the game server. The three requests share one answer
 * handler, so none of them edits the local list: it is replaced as a whole by what the server
 * sends back, then stored on the device.
 */
#include "logic/controller/UserFlagsController.h"

#include "logic/Game.h"
#include "logic/Logger.h"

void UserFlagsController::getFlags() {
    _game.serverCallManager.getUserFlags(_game.getUserId(), takeFlags());
}

void UserFlagsController::setFlags(const QStringList &flags) {
    _game.serverCallManager.setUserFlags(_game.getUserId(), flags, takeFlags());
}

void UserFlagsController::deleteFlags(const QStringList &flags) {
    _game.serverCallManager.deleteUserFlags(_game.getUserId(), flags, takeFlags());
}

ServerCallManager::Done UserFlagsController::takeFlags() {
    return [this](const JsonReader &answer) {
        // An error is logged but does not end the handler; only an answer without `data` leaves
        // the flags as they were.
        if (answer.isSent("error"))
            Logger::error("Get User Flags", answer.text("error"));
        if (!answer.isSent("data"))
            return Logger::error("Get User Flags", "No flags");
        // The answer comes later, when there may be no user to hold the flags.
        if (!_game.getUser())
            return;
        _game.getUser()->flags = answer.object("data").all();
        _game.getUser()->storeLocally();
    };
}
