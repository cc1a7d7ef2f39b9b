/*
 * Carries a text from `send` to the chat. `sendNext` starts the first one on its way, `ask` gets
 * the game server's leave, `deliver` hands it to the platform, and `lookFor` settles what an error
 * left open. `finish` or `fail` ends the way, and both call `goOn`, which starts the next. The
 * steps share the list from `textsTo` and hold references into it across callbacks, so a text has
 * to stay in its list while it is on its way.
 */
#include "logic/chat/OutgoingMessages.h"

#include "logic/chat/chatWith.h"
#include "logic/chat/OpenConversation.h"
#include "logic/chat/PendingConfirmationMessage.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/screens/IProfileScreens.h"
#include "lumosdk/services/chat/ChatService.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/utils/FutureTimer.h"
#include "platform/files/StorageManager.h"

namespace {

// On the device, by player and opponent.
constexpr auto FILE_URI = "unsentMessages.file";

// When the player last said this, as far as it is known here.
double lastSaid(const LumoChat &chat, const QString &words, const QString &opponentId) {
    // 0 means not found. A text without a sender does not count, as nothing shows that the player
    // wrote it.
    double last = 0;
    for (const LumoMessage *message : chat.messages()) {
        const auto *text = dynamic_cast<const LumoTextMessage *>(message);
        if (text && text->text() == words && text->sender() && text->sender()->id() != opponentId)
            last = std::max(last, text->sentAt());
    }
    return last;
}

// Whether the known messages reach back to that time without a gap, so that a text missing from
// them can be taken as not arrived. With more to load and the oldest at 100, it holds for 150 but
// not for 50.
bool isWholeSince(const LumoChat &chat, double time) {
    return !chat.hasMore() || chat.oldestMessage()->sentAt() <= time;
}

} // namespace

OutgoingMessages::OutgoingMessages(Game &game)
    : AbstractController(game) {
    // Only the memory is emptied. The file stays, and its keys begin with the user id, so
    // `textsTo` loads the texts again for the same player.
    game.loggedOut.add([this] { _texts.clear(); });
}

OutgoingMessages::Texts &OutgoingMessages::textsTo(const QString &opponentId) {
    // The first call for an opponent reads the file, later ones find the entry, even an empty one.
    // Neither map nor list moves its elements, so references to them outlast insertions.
    const auto [known, isNew] = _texts.try_emplace(opponentId);
    if (!isNew)
        return known->second;
    const QVariantMap ofAll = StorageManager::instance().loadObject(FILE_URI).toMap();
    const QVariantList kept = ofAll[_game.getUserId() + '/' + opponentId].toList();
    for (const QVariant &element : kept) {
        const QVariantMap text = element.toMap();
        Text &added = known->second.emplace_back(Text{text["text"].toString(), text["quizContext"].toString()});
        added.payment = {text["isPaid"].toBool(), text["asked"].toJsonObject()};
        if (text.contains("after"))
            added.sentAfter = text["after"].toDouble();
    }
    return known->second;
}

void OutgoingMessages::keep(const QString &opponentId) {
    QVariantMap ofAll = StorageManager::instance().loadObject(FILE_URI).toMap();
    QVariantList list;
    for (const Text &text : textsTo(opponentId)) {
        // What was only typed stays off the device.
        if (!text.wasSent)
            continue;
        QVariantMap kept{{"text", text.words},
                         {"quizContext", text.quizContext},
                         {"isPaid", text.payment.isMade},
                         {"asked", text.payment.asked}};
        if (text.sentAfter)
            kept["after"] = *text.sentAfter;
        list << kept;
    }
    const QString key = _game.getUserId() + '/' + opponentId;
    // Spares the write when nothing has changed, since this is called after many steps.
    if (ofAll.value(key).toList() == list)
        return;
    if (list.isEmpty())
        ofAll.remove(key);
    else
        ofAll[key] = list;
    StorageManager::instance().storeObject(FILE_URI, ofAll);
}

std::vector<LumoMessage *> OutgoingMessages::to(const QString &opponentId) {
    std::vector<LumoMessage *> shown;
    for (const Text &text : textsTo(opponentId))
        // One that has an id is a message of the chat already.
        if (text.way && !(text.way->sent && !text.way->sent->id().isEmpty()))
            shown.push_back(text.way->shown);
    return shown;
}

OutgoingMessages::Texts::iterator OutgoingMessages::findPayment(Texts &texts) {
    // A text with `sentAfter` may have arrived and used up its payment, so that is not given to
    // another.
    return std::ranges::find_if(texts, [](const Text &text) { return !text.way && !text.sentAfter && text.payment; });
}

OutgoingMessages::Texts::iterator OutgoingMessages::findNext(Texts &texts) {
    return std::ranges::find_if(texts, [](const Text &text) { return text.way.has_value(); });
}

bool OutgoingMessages::isPaid(const QString &opponentId) {
    Texts &texts = textsTo(opponentId);
    return findPayment(texts) != texts.end();
}

void OutgoingMessages::send(const std::shared_ptr<PvPStatus> &challenge, const QString &words,
                            const QString &quizContext, bool costsPowerUp) {
    const QString opponentId = challenge->opponentId;
    Texts &texts = textsTo(opponentId);
    Payment payment;
    if (const auto paid = findPayment(texts); paid != texts.end()) {
        // The payment moves to the new text, so it cannot be spent twice. The old entry stays if
        // it still has words to give back.
        payment = std::exchange(paid->payment, {});
        if (paid->words.isEmpty())
            texts.erase(paid);
    }
    LumoMessage &shown = PendingConfirmationMessage::createForDisplaying(
        words, _game.quizController->getQuizContextForChat(quizContext));
    // The chat status is noted as it is now; `fail` puts it back when no other text is on its way.
    texts.push_back({words, quizContext, payment, {}, Way{challenge, &shown, {challenge->chatStatus, costsPowerUp}}});
    keep(opponentId);
    _game.ofPlayer.after(0, [=, this] { sendNext(opponentId); }); // who sends it shows it first
}

void OutgoingMessages::write(const QString &opponentId, const QString &words, const QString &quizContext) {
    Texts &texts = textsTo(opponentId);
    // The text in the line is the first of the list, so looking at the front is enough.
    if (texts.empty() || !texts.front().isInLine)
        texts.push_front({.words = {}, .quizContext = {}, .isInLine = true, .wasSent = false});
    Text &text = texts.front();
    text.words = words;
    text.quizContext = quizContext;
    if (!words.isEmpty())
        return;
    // An emptied line drops its text, but a payment outlives the words: the entry stays without
    // them until `send` takes the payment.
    if (text.payment)
        text.isInLine = false;
    else
        texts.pop_front();
    keep(opponentId);
}

void OutgoingMessages::sendNext(const QString &opponentId) {
    Texts &texts = textsTo(opponentId);
    const auto next = findNext(texts);
    // `hasBegun` makes repeated calls harmless. With A under way and B behind it, a call for B
    // finds A and returns; B starts when the end of A leads here through `goOn`.
    if (next == texts.end() || std::exchange(next->way->hasBegun, true))
        return;
    Text &text = *next;
    _game.ofPlayer.guard(fetchChat(opponentId)).onSuccess([this, &text] { ask(text); }).onError([this, &text] {
        fail(text);
    });
}

// When nothing has come back, the server may have charged for the text. It does so once for the same form, also when
// that was made for another text, which has failed.
void OutgoingMessages::ask(Text &text) {
    const QString &opponentId = text.way->challenge->opponentId;
    if (text.payment.isMade || _game.isCurrentUserVip() ||
        UserService::instance().getCachedUserById(opponentId)->hasVIP())
        return deliver(text, text.way->shown->appData());
    // A form left from an earlier try goes out again unchanged, with its old stamp, and takes no
    // further power-up.
    const bool isRepeated(text.payment);
    if (!isRepeated) {
        if (text.way->price.isPowerUp && !_game.getUser()->usePowerUp())
            return fail(text);
        text.payment.asked = {{"userId", _game.getUserId()},
                              {"opponentId", opponentId},
                              {"message", text.words},
                              {"v", _game.serverCallManager.newStamp()}};
        if (!text.quizContext.isEmpty())
            text.payment.asked["contextQuizDate"] = text.quizContext;
        // Stored before the request, so that the same form can be repeated if the program ends
        // before the answer.
        keep(opponentId);
    }
    const auto giveUp = [this, &text] {
        fail(text);
        _game.homeRefresh->getUserData(HomeRefresh::REFUSED_PURCHASE);
    };
    _game.serverCallManager.sendMessage(
        text.payment.asked,
        [=, this, &text, changes = _game.serverCallManager.changes()](const JsonReader &answer) {
            // An answer settles the form, so it is taken out, whether the text was let go or
            // refused. When no answer comes, `giveUp` runs with the form still in place, and it
            // counts as a payment for the next text.
            const QJsonObject asked = std::exchange(text.payment.asked, {});
            text.payment.isMade = !answer.isSent("error");
            if (!text.payment.isMade)
                return giveUp();
            // Only the server knows when it has charged.
            if (isRepeated || _game.serverCallManager.hasElseChangedSince(changes))
                _game.homeRefresh->getUserData(HomeRefresh::CHANGE);
            // The answer's context belongs to the text in the form. If the form was made for "hi"
            // and now pays for "hello", the context comes from the bubble of "hello" instead.
            const bool isOfThis =
                asked["message"] == text.words && asked["contextQuizDate"].toString() == text.quizContext;
            deliver(text, isOfThis ? answer.value("context") : text.way->shown->appData());
        },
        giveUp);
}

void OutgoingMessages::deliver(Text &text, const QJsonValue &context) {
    const QString opponentId = text.way->challenge->opponentId;
    LumoChat *chat = chatWith(opponentId);
    if (!chat) // the contact has gone meanwhile
        return fail(text);
    // Noted and stored before the platform gets the text, so that `giveBack` can tell after a
    // restart whether it arrived. An empty chat gives 0.
    text.sentAfter = chat->latestMessage() ? chat->latestMessage()->sentAt() : 0;
    keep(opponentId);
    LumoTextMessage &message = *(text.way->sent = &LumoTextMessage::createForSending(*chat, text.words));
    // One that comments a quiz comes with the news of the quiz, which notifies the opponent already.
    const bool commentsQuiz = context.isObject();
    _game.ofPlayer
        .guard(commentsQuiz ? ChatService::instance().sendMessage(message, context, false)
                            : ChatService::instance().sendMessage(message))
        .onSuccess([this, &text] { finish(text); })
        .onError([this, &text] { lookFor(text); });
}

// The platform may have the text all the same, when only its answer was lost.
void OutgoingMessages::lookFor(Text &text) {
    constexpr double PATIENCE = 10'000, PAUSE = 5000; // milliseconds
    LumoChat *chat = chatWith(text.way->challenge->opponentId);
    const auto newest = chat ? ChatService::instance().fetchNewest(*chat, false) : Future<LumoChat *>::completed();
    // A fetch that fails or takes longer than 10 seconds proves nothing, so another follows 5
    // seconds later. Without an answer, tries start at 0, 15 and 30 seconds. The text stays on its
    // way meanwhile and holds back those behind it.
    _game.ofPlayer.guard(newest.copy().unless(FutureTimer::delay(PATIENCE)))
        .onResult([this, &text](const Either<LumoChat *> &result) {
            // Once it is found stored, it has its id from there. Another one with the same words is no proof.
            if (!text.way->sent->id().isEmpty())
                return finish(text);
            if (result.isLeft()) {
                _game.ofPlayer.after(PAUSE, [this, &text] { lookFor(text); });
                return;
            }
            ChatService::instance().deletePendingMessage(*text.way->sent); // or it would pass for the next like it
            // It is now known not to have arrived, so `giveBack` need not search the chat for it.
            text.sentAfter.reset();
            fail(text);
        });
}

void OutgoingMessages::finish(Text &text) {
    // Copied first, because removing the text destroys it. It is found by address, as another may
    // have the same words.
    const QString opponentId = text.way->challenge->opponentId;
    textsTo(opponentId).remove_if([&text](const Text &each) { return &each == &text; });
    goOn(opponentId);
}

// What was to be had for the text, the next one on its way gets.
void OutgoingMessages::fail(Text &text) {
    // The way is taken out first, so that `findNext` cannot return this same text.
    const Way way = *std::exchange(text.way, std::nullopt);
    const QString opponentId = way.challenge->opponentId;
    Texts &texts = textsTo(opponentId);
    if (const auto next = findNext(texts); next == texts.end()) {
        way.challenge->chatStatus = way.price.before;
    } else {
        // The next text inherits the status from before this one: if A noted X, B noted Y and both
        // fail, the status returns to X. A payment passes on only if the next has none, and
        // otherwise stays here.
        next->way->price = way.price;
        if (!next->payment)
            std::swap(next->payment, text.payment);
    }
    if (!_game.chatController->openConversationWith(opponentId))
        _game.profileScreens.showSendMessageError(); // which can send one, too
    goOn(opponentId);
}

void OutgoingMessages::goOn(const QString &opponentId) {
    keep(opponentId);
    if (OpenConversation *open = _game.chatController->openConversationWith(opponentId)) {
        // The list is shown first, so the bubble of a failed text is gone before its words return
        // to the line.
        open->show(OpenConversation::Scroll::ToBottom);
        giveBack(opponentId);
    }
    sendNext(opponentId);
}

void OutgoingMessages::giveBack(const QString &opponentId) {
    const OpenConversation *open = _game.chatController->openConversationWith(opponentId);
    // Before the newest messages have come, a text missing from the chat proves nothing, so the
    // chat is left out.
    const LumoChat *chat = open && open->hasNewest() ? chatWith(opponentId) : nullptr;
    Texts &texts = textsTo(opponentId);
    for (auto next = texts.begin(); next != texts.end();) {
        // Moved on before the body, which may erase this element or splice it to the front.
        const auto text = next++;
        if (text->way || text->words.isEmpty())
            continue;
        // What the end of the program has cut short may have arrived all the same.
        if (text->sentAfter && chat && isWholeSince(*chat, *text->sentAfter)) {
            // With `sentAfter` at 500, the same words from the player at 620 mean it arrived, and
            // it is dropped. If they were last said at 480, it did not arrive and may go back into
            // the line.
            if (lastSaid(*chat, text->words, opponentId) > *text->sentAfter) {
                texts.erase(text);
                continue;
            }
            text->sentAfter.reset();
        }
        // One whose fate is still open waits for a later call, and so does one that the screen
        // does not take.
        if (text->sentAfter || !_game.chatScreens.undoLastMessage(text->words, text->quizContext, !text->isInLine))
            continue;
        text->isInLine = true;
        // Moved to the front, where `write` expects the text in the line.
        texts.splice(texts.begin(), texts, text);
    }
    keep(opponentId);
}
