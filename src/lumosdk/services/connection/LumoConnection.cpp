/*
 * Holds the chat and the games of a connection as fields of its record, and takes both down with
 * it. The setters go through the base's change functions.
 */
#include "lumosdk/services/connection/LumoConnection.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/game/LumoMultiplayerGame.h"

const RecordClass LumoConnection::CLASS{
    "com.orbwell.lumosdk.services.connection::LumoConnection",
    &LumoModel::CLASS,
    {
        field("_chat", &LumoConnection::_chat),
        field("_isArchived", &LumoConnection::_isArchived, {"isArchived"}),
        field("_games", &LumoConnection::_games),
    },
};

void LumoConnection::setChat(LumoChat *chat) {
    changeProperty(_chat, chat);
}

void LumoConnection::addGame(LumoMultiplayerGame &game) {
    changeIterableProperty(_games, {&game});
}

// Passes on the whole remaining list, where `addGame` passes just the new game.
void LumoConnection::removeGame(LumoMultiplayerGame &game) {
    auto others = _games;
    std::erase(others, &game);
    changeIterableProperty(_games, others, true);
}

void LumoConnection::remove() {
    if (_chat)
        _chat->remove();
    // Loops over a copy, since erasing from `_games` during the loop would invalidate its
    // iterators.
    for (LumoMultiplayerGame *game : std::vector(_games)) // each leaves the list
        game->remove();
    LumoModel::remove();
}
