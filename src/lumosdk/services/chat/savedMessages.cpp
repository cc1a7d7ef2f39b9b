/*
 * Reads a page of a conversation from the copy in the local database and judges whether it can
 * stand without asking the platform. The judgement rests on what each message knows of the one
 * before it.
 */
#include "lumosdk/services/chat/savedMessages.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/database/LocalDatabase.h"
#include "lumosdk/database/ModelDatabaseService.h"
#include "lumosdk/services/chat/LumoMessage.h"

namespace {

// The same table as in `LumoMessage::CLASS`; the query below spells it out by itself.
constexpr auto TABLE = "table_Message";

// The form in which the `_chat` column names a chat: for the id 42, the chat's table name followed
// by "|42". Reading and removing both compare with it.
QString reference(const LumoChat &chat) {
    return LocalDatabase::tableNameForObj(chat) + '|' + chat.id();
}

// Whether it reaches as far back as was asked, or to the first message of all, without a hole.
bool isComplete(const LumoChat::Messages &messages, size_t limit) {
    // A short page will do only if it ends at the very first message. With a limit of 20 and 12
    // rows, the twelfth must have PREV_STATE_NULL.
    if (messages.empty() ||
        (messages.size() < limit && messages.back()->prevMsgState() != LumoMessage::PREV_STATE_NULL))
        return false;
    // The last one is left out, as what comes before it lies beyond the page.
    return std::none_of(messages.begin(), std::prev(messages.end()), [](const LumoMessage *message) {
        return message->prevMsgState() == LumoMessage::PREV_STATE_ON_SERVER;
    });
}

} // namespace

SavedPage savedPage(const LumoMessage *start) {
    if (!start || !start->chat() || !Lumo::settings().chatSync)
        return {};
    auto &database = LocalDatabase::instance();
    const LumoChat &chat = *start->chat();
    if (!database.tableNames().contains(TABLE))
        return {};
    const int limit = start == chat.latestMessage() ? 20 : 40;
    // The start itself is part of the page, hence `<=`.
    const auto rows = database.executeStatement(
        "SELECT * FROM table_Message WHERE _chat=:chat AND _sentAt<=:sentAt ORDER BY _sentAt DESC LIMIT :limit",
        {{":chat", reference(chat)}, {":sentAt", start->sentAt()}, {":limit", limit}});
    SavedPage page;
    // One unreadable row gives up the whole page, since the rest would have a gap that
    // `isComplete` can't see. A failed query counts as no rows, which is not complete either.
    for (const QVariantMap &row : rows.value_or(SqlFile::Rows()))
        if (LumoModel *message = ModelDatabaseService::modelFromSqlResponse(row))
            page.messages.push_back(static_cast<LumoMessage *>(message));
        else
            return {};
    page.isComplete = isComplete(page.messages, size_t(limit));
    return page;
}

void removeSavedMessages(const LumoChat &chat) {
    LocalDatabase::instance().removeEntriesOfTableWithValue(TABLE, "_chat", reference(chat));
}
