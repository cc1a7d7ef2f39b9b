/*
 * Answers the calls of the screen manager that concern the chat with an opponent. One screen,
 * `PvpProfile`, shows the chat and the statistics, and later news goes to it as long as it is the
 * current one. Questions and hints about messages come up as pop-ups over it.
 */
#pragma once
#include "logic/GameConstants.h"
#include "ui/chat/PvpProfile.h"
#include "ui/popups/InfoBannedUserPopup.h"
#include "ui/popups/InfoChatMessageEnabledInPopup.h"
#include "ui/popups/NudgePopUp.h"
#include "ui/popups/ParlezoOrUsePowerUpPopUp.h"
#include "ui/popups/UsePowerUpConfirmationPopup.h"
#include "ui/screenManager/ScreenManager.h"

class ChatScreens : public virtual ScreenManager {
    void showChatScreen(const std::shared_ptr<PvPStatus> &challenge, const std::shared_ptr<GameUser> &user,
                        const QString &additionalContext, const QString &currentState) override {
        stackScreen<PvpProfile>(challenge, user, additionalContext, currentState);
    }
    void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore, bool scrollToBottom) override {
        forward(&PvpProfile::updateChatScreen, messages, hasMore, scrollToBottom);
    }
    /* False when the chat is not the current screen or when it turns the undo down, and the caller
       cannot tell these two apart. */
    bool undoLastMessage(const QString &text, const QString &additionalContext, bool hasJustFailed) override {
        const auto chat = current<PvpProfile>();
        return chat && chat->undoLastMessage(text, additionalContext, hasJustFailed);
    }
    /* As above, the caller learns whether the chat was there and took the statistics. */
    bool updateStatsScreen(const WeeklyStatsList &weeks) override {
        const auto chat = current<PvpProfile>();
        return chat && chat->update(weeks);
    }

    void showNudgePopup(const QString &opponentId, const std::vector<PresetMessage> &messages) override {
        showPopUp<NudgePopUp>(opponentId, messages);
    }
    void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) override {
        showPopUp<InfoChatMessageEnabledInPopup>(opponentName, remaining, target);
    }
    void showInfoBannedUserPopup() override { showPopUp<InfoBannedUserPopup>(); }
    void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) override {
        /* One question or the other, by a switch in the constants of the game. Only the first
           names the opponent; both get the same two callbacks. */
        if (GameConstants::instance().isParlezoOut)
            showPopUp<ParlezoOrUsePowerUpPopUp>(opponentName, onYes, onNo);
        else
            showPopUp<UsePowerUpConfirmationPopup>(onYes, onNo);
    }
};
