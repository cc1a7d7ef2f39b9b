#pragma once
#include "logic/Popups.h"
#include "logic/records/Lists.h"

struct PresetMessage;
class GameUser;
class LumoMessage;

// Writing to each other.
class IChatScreens {
public:
    virtual ~IChatScreens() = default;
    virtual void showChatScreen(const std::shared_ptr<PvPStatus> &challenge, const std::shared_ptr<GameUser> &user,
                                const QString &additionalContext = {}, const QString &currentState = {}) = 0;
    virtual void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore,
                                  bool scrollToBottom = false) = 0;
    // Puts a text back where the player writes, with the quiz that it comments. If it has just failed, the player is
    // told. False when there is no place for it now.
    virtual bool undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed) = 0;
    // Null when they could not be had. Says whether the player looks at them.
    virtual bool updateStatsScreen(const WeeklyStatsList &weeks) = 0;
    virtual void showNudgePopup(const QString &opponentId, const std::vector<PresetMessage> &messages) = 0;
    virtual void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) = 0;
    virtual void showInfoBannedUserPopup() = 0;
    virtual void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) = 0;
};
