#pragma once
#include "logic/records/Lists.h"
#include "platform/clips/Clip.h"
#include "ui/screens/Screen.h"

class GameUser;
class LumoMessage;
class MessagesTab;
class StatsTab;

// The chat of the player with one opponent: what they say, and beside it how they play.
class PvpProfile final : public Screen {
public:
    static constexpr auto CHAT_STATE = "ChatState", STAT_STATE = "StatState";

    // The context is that of the quiz that the first message comments, if it does. Opens on the messages, if no other
    // state is given.
    PvpProfile(std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &user,
               const QString &additionalContext = {}, const QString &currentState = {});
    ~PvpProfile() override;

    Kind kind() const override { return Kind::Chat; }

    // See `IChatScreens`.
    void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore, bool scrollToBottom);
    bool undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed);
    bool update(const WeeklyStatsList &weeks);

protected:
    void refresh() override;
    void departed() override;

private:
    struct Tab {
        std::shared_ptr<Clip> key; // in the header
        NodePtr page;
        const char *timedEvent;
    };

    void addTab(const QByteArray &drawing, const QString &title, const NodePtr &page, const char *timedEvent);
    void show(size_t tab);
    void choose(size_t tab);

    const std::shared_ptr<PvPStatus> _challenge;
    const std::shared_ptr<Clip> _header;
    const std::shared_ptr<MessagesTab> _messages;
    const std::shared_ptr<StatsTab> _stats;
    std::vector<Tab> _tabs;
    size_t _shownTab = 0;
};
