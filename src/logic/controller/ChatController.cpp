#include "logic/controller/ChatController.h"

#include "logic/controller/PvPController.h"
#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/IHomeScreens.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/user/UserService.h"
#include "platform/device/DeviceFacts.h"

ChatController::ChatController(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        nudgedFriends.clear();
        _currentOpponentId.clear();
    });
}

void ChatController::showChat(const QString &opponentId, const QString &additionalContext) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (!challenge)
        return;
    _currentOpponentId = opponentId;
    _game.chatScreens.showChatScreen(challenge, _game.getUser(), additionalContext);
    refreshMessagesFromNotif(opponentId);
}

void ChatController::refreshMessagesForCurrentOpponent() {
    const LumoUser *opponent = UserService::instance().getCachedUserById(_currentOpponentId);
    if (const LumoChat *chat = opponent ? opponent->chat() : nullptr)
        _game.chatScreens.updateChatScreen(chat->messages(), chat->hasMore(), true);
}

void ChatController::refreshMessagesFromNotif(const QString &senderId) {
    const LumoUser *opponent = UserService::instance().getCachedUserById(senderId);
    if (senderId != _currentOpponentId || !opponent || !opponent->chat())
        return;
    ChatService::instance().getMessages(*opponent->chat()).onSuccess(_game.ofPlayer.guard([this] {
        refreshMessagesForCurrentOpponent();
    }));
}

void ChatController::sendNudge(const QString &opponentId, const PresetMessage *message) {
    const auto challenge = _game.pvpController->getPvpStatus(opponentId);
    if (!challenge)
        return;
    if (!message && challenge->shouldNudgeWithFacebook && challenge->nudgeWithFacebook() &&
        _game.facebookInterface->isLogIn()) {
        _game.shareController->inviteFriendFromFacebook(challenge->getOpponentFacebookId());
        lastNudgeTimestamp = World::current().clock.now();
    }
    const qint64 now = World::current().clock.wallTime() / 1000;
    nudgedFriends[opponentId] = now;
    challenge->updateLastNotification(now);
    const Callback offerAgain = [this, opponentId] { nudgedFriends.erase(opponentId); }; // with the next data
    _game.serverCallManager.nudgeUser(
        _game.getUserId(), opponentId, message ? message->id : QString(),
        [offerAgain](const JsonReader &answer) {
            Logger::info("Nudge user backend response", answer.text("error"));
            if (answer.isSent("error"))
                offerAgain();
        },
        offerAgain);
    _game.trackerManager->logEvent(
        AnalyticsConstants::NUDGE_EVENT,
        message ? QJsonObject{{"messageId", message->id}, {"lang", DeviceFacts::instance().localeName()}}
                : QJsonObject());
    _game.homeScreens.refreshPvpListAfterNudge({opponentId});
}
