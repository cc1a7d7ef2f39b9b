#include "logic/controller/ChatController.h"

#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/user/UserService.h"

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
    _game.screenManager->showChatScreen(challenge, _game.getUser(), additionalContext);
    refreshMessagesFromNotif(opponentId);
}

void ChatController::refreshMessagesForCurrentOpponent() {
    const LumoUser *opponent = UserService::instance().getCachedUserById(_currentOpponentId);
    if (const LumoChat *chat = opponent ? opponent->chat() : nullptr)
        _game.screenManager->updateChatScreen(chat->messages(), chat->hasMore(), true);
}

void ChatController::refreshMessagesFromNotif(const QString &senderId) {
    const LumoUser *opponent = UserService::instance().getCachedUserById(senderId);
    if (senderId != _currentOpponentId || !opponent || !opponent->chat())
        return;
    ChatService::instance().getMessages(*opponent->chat()).onSuccess(_game.ofPlayer.guard([this] {
        refreshMessagesForCurrentOpponent();
    }));
}
