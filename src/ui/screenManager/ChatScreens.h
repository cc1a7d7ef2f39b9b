#pragma once
#include "logic/GameConstants.h"
#include "ui/popups/InfoBannedUserPopup.h"
#include "ui/popups/InfoChatMessageEnabledInPopup.h"
#include "ui/popups/NudgePopUp.h"
#include "ui/popups/ParlezoOrUsePowerUpPopUp.h"
#include "ui/popups/UsePowerUpConfirmationPopup.h"
#include "ui/screenManager/ScreenManager.h"

class ChatScreens : public virtual ScreenManager {
    void showChatScreen(const std::shared_ptr<PvPStatus> &, const std::shared_ptr<GameUser> &, const QString &,
                        const QString &) override {
        comingSoon("chat");
    }
    void updateChatScreen(const std::vector<LumoMessage *> &, bool, bool) override {}
    bool undoLastMessage(const QString &, const QString &) override { return false; }
    void updateStatsScreen(const WeeklyStatsList &) override {}

    void showNudgePopup(const QString &opponentId, const std::vector<PresetMessage> &messages) override {
        showPopUp<NudgePopUp>(opponentId, messages);
    }
    void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) override {
        showPopUp<InfoChatMessageEnabledInPopup>(opponentName, remaining, target);
    }
    void showInfoBannedUserPopup() override { showPopUp<InfoBannedUserPopup>(); }
    void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) override {
        if (GameConstants::instance().isParlezoOut)
            showPopUp<ParlezoOrUsePowerUpPopUp>(opponentName, onYes, onNo);
        else
            showPopUp<UsePowerUpConfirmationPopup>(onYes, onNo);
    }
};
