/*
 * Gathers what one conversation shows and hands it to the chat screen. `load` asks the game server
 * for the meeting and then, whether that succeeds or not, calls `fetchNewest`. That and
 * `fetchOlder` end in `show`, which has `entries` build the list anew from the chat, the meeting,
 * the online mark and the texts under way.
 */
#include "logic/chat/OpenConversation.h"

#include "logic/chat/chatWith.h"
#include "logic/chat/MeetingInfoMessage.h"
#include "logic/chat/OpponentOnlineMessage.h"
#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "logic/screens/IChatScreens.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/realtime/RealTimeService.h"

OpenConversation::OpenConversation(Game &game, QString opponentId)
    : opponentId(std::move(opponentId))
    , _game(game)
    , _online(OpponentOnlineMessage::createForDisplaying()) {}

OpenConversation::~OpenConversation() {
    // The switch belongs to the whole service, so an old conversation has to be gone before a new
    // one turns it on in `load`.
    RealTimeService::instance().setEnabled(false);
}

void OpenConversation::load() {
    const Callback tellPlayer = _game.ofScreen.guard([this] {
        // The list looks like this when there is no message, no meeting and no text on its way.
        const auto nothing = std::vector<LumoMessage *>{&_online};
        if (!_hasNewest && entries(chatWith(opponentId)) == nothing) // else the player may be writing already
            _game.serverCallManager.tellPlayer();
    });
    _game.serverCallManager.getLatestChatMessages(
        _game.getUserId(), opponentId, context.guard([this](const JsonReader &answer) {
            if (answer.has("meetInfo")) {
                const JsonReader meeting = answer.object("meetInfo");
                _meeting = &MeetingInfoMessage::createForDisplaying(meeting.text("type"), meeting.text("date"),
                                                                    meeting.text("by"));
            }
            // Comes after the meeting is set, because the `show` in it places the meeting among
            // the messages.
            fetchNewest();
        }),
        // There are messages without it, too. Only with none at all the player has to know.
        context.guard([=, this] { fetchNewest().onError(tellPlayer); }));
    context.guard(Lumo::clientInit({"channel"})).onSuccess([] { RealTimeService::instance().setEnabled(true); });
}

Future<LumoChat *> OpenConversation::fetchNewest() {
    const auto newest = context.guard(fetchChat(opponentId)).chain([](LumoChat *chat) {
        return ChatService::instance().fetchNewest(*chat);
    });
    // The mark has to be emptied before `show`, which then sets it below the newest message. After
    // a failure the old mark stays and what is known is shown.
    return context.guard(newest)
        .onSuccess([this] {
            // What was known here has shown meanwhile. The opponent is online below the newest messages.
            if (!std::exchange(_hasNewest, true))
                _messagesManager.emptyMessage();
        })
        .onResult([this] {
            show(Scroll::ToBottom);
            _game.chatController->outgoing.giveBack(opponentId);
        });
}

void OpenConversation::fetchOlder() {
    const LumoChat *chat = chatWith(opponentId);
    if (const LumoMessage *oldest = chat ? chat->oldestMessage() : nullptr)
        context.guard(ChatService::instance().getMessagesOlderThan(*oldest)).onResult([this] { show(Scroll::Keep); });
}

void OpenConversation::refresh(Scroll scroll) {
    _messagesManager.emptyMessage();
    show(scroll);
}

void OpenConversation::show(Scroll scroll) {
    LumoChat *const chat = chatWith(opponentId);
    // The chat may not exist at the first call, so this is tried again at later ones;
    // `_newMessage` keeps a second subscription from being added.
    if (chat && !_newMessage)
        _newMessage = context.add(chat->newMessage, [this] { show(Scroll::ToBottom); });
    _game.chatScreens.updateChatScreen(entries(chat), chat && chat->hasMore() && chat->latestMessage(),
                                       scroll == Scroll::ToBottom);
}

std::vector<LumoMessage *> OpenConversation::entries(const LumoChat *chat) {
    std::vector<LumoMessage *> entries;
    if (chat)
        entries = chat->messages();
    // Goes before the first later message: with messages at 100 and 200 and a meeting at 150, it
    // stands between them.
    if (_meeting)
        entries.insert(std::ranges::find_if(entries,
                                            [met = _meeting->getTimestamp()](const LumoMessage *message) {
                                                return message->sentAt() > met;
                                            }),
                       _meeting);
    // Fixed at the first list that has entries, so later messages come below the online mark. If
    // no message has that id any more, the mark goes to the end.
    QString anchor = _messagesManager.getLatestMessageIdBeforeOnlineStatus();
    if (anchor.isEmpty() && !entries.empty()) {
        anchor = entries.back()->id();
        _messagesManager.setLatestMessageIdBeforeOnline(anchor);
    }
    const auto above = anchor.isEmpty() ? entries.end() : std::ranges::find(entries, anchor, &LumoMessage::id);
    entries.insert(above == entries.end() ? above : above + 1, &_online);
    for (LumoMessage *underWay : _game.chatController->outgoing.to(opponentId))
        entries.push_back(underWay);
    return entries;
}
