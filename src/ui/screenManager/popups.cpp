/*
 * Builds the pop-ups that the rest of the game asks for. Nearly all go through showPopUp(), which
 * creates the object and hands it to setCurrentPopUp(); the manager has one place for a pop-up,
 * not a stack of them. showNativePopup() instead prefers the platform's own alert and falls back
 * to a pop-up drawn by the game. Answers come back through the callbacks given to the pop-up, so
 * these methods return without a result.
 */
#include "logic/GameConstants.h"
#include "logic/Logger.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeAlertBridge.h"
#include "ui/popups/BonusPopUp.h"
#include "ui/popups/DeleteUserConfirmationPopup.h"
#include "ui/popups/EmailActionPopUp.h"
#include "ui/popups/FreeCoinsPopUp.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/popups/InfoBannedUserPopup.h"
#include "ui/popups/InfoChatMessageEnabledInPopup.h"
#include "ui/popups/InviteFriendPopUp.h"
#include "ui/popups/NoPictureExplanationPopUp.h"
#include "ui/popups/NotSignedWithFBPopUp.h"
#include "ui/popups/NudgePopUp.h"
#include "ui/popups/ParlezoOrUsePowerUpPopUp.h"
#include "ui/popups/TooManyChallengesPopUp.h"
#include "ui/popups/TooManyRandomChallengesPopUp.h"
#include "ui/popups/UsePowerUpConfirmationPopup.h"
#include "ui/popups/VipExtendedPopUp.h"
#include "ui/popups/VipIntroductionPopUp.h"
#include "ui/screenManager/ScreenManager.h"

void ScreenManager::showOneButtonPopup(const OneButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showTwoButtonPopup(const TwoButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showNativePopup(const TwoButtonPopup &popup) {
    NativeAlertBridge &bridge = NativeAlertBridge::instance();
    // The fallback gets the structure unchanged. The labels filled in below are for the native
    // alert alone, so empty button texts reach GeneralPopup as they are.
    if (!bridge.isAvailable())
        return showTwoButtonPopup(popup);
    // An empty button text gives way to the translation of the usual key: no yesText yields the
    // text for YES_BTN, while a yesText of "Buy" stays "Buy".
    const auto label = [](const QString &text, const QString &usualKey) {
        return text.isEmpty() ? TranslationManager::getText(usualKey) : text;
    };
    // This alert does not become _currentPopUp, so isCovered() does not count it.
    bridge.alert(popup.title, popup.text, label(popup.yesText, "YES_BTN"), popup.onYes, label(popup.noText, "NO_BTN"),
                 popup.onNo);
}

void ScreenManager::comingSoon(const char *what) {
    // The argument goes to the log alone; the player sees the same two texts whatever it says.
    Logger::info("Coming soon", what);
    // Members not named here, such as the button's, keep their defaults.
    showOneButtonPopup({.title = TranslationManager::getText("COMING_SOON_TITLE"),
                        .text = TranslationManager::getText("COMING_SOON_DESC")});
}

void ScreenManager::showTooManyChallengesPopUp() {
    showPopUp<TooManyChallengesPopUp>();
}
void ScreenManager::showTooManyChallengesVipPopUp() {
    showPopUp<TooManyChallengesVipPopUp>();
}
void ScreenManager::showTooManyRandomChallengesPopUp() {
    showPopUp<TooManyRandomChallengesPopUp>();
}

void ScreenManager::showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) {
    // Dereferenced without a test, so the caller must pass a challenge that is not null.
    showPopUp<DeleteUserConfirmationPopup>(*challenge);
}

void ScreenManager::showBonusPopUp(const QString &type, int amount) {
    showPopUp<BonusPopUp>(type, amount);
}

void ScreenManager::showNotSignedWithFBPopUp(const QString &type, Callback onClosed) {
    // onClosed is moved on, so the pop-up holds it from here and this method must not use it
    // afterwards.
    showPopUp<NotSignedWithFBPopUp>(type, std::move(onClosed));
}

void ScreenManager::showInviteFriendPopUp() {
    showPopUp<InviteFriendPopUp>();
}

void ScreenManager::showEmailActionPopUp() {
    showPopUp<EmailActionPopUp>();
}

void ScreenManager::showInfoBannedUserPopup() {
    showPopUp<InfoBannedUserPopup>();
}

void ScreenManager::showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) {
    showPopUp<InfoChatMessageEnabledInPopup>(opponentName, remaining, target);
}

void ScreenManager::showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) {
    // The flag is read at each call, so a change takes effect with the next pop-up. Both variants
    // get the two callbacks, but the opponent's name goes to the first one alone.
    if (GameConstants::instance().isParlezoOut)
        showPopUp<ParlezoOrUsePowerUpPopUp>(opponentName, onYes, onNo);
    else
        showPopUp<UsePowerUpConfirmationPopup>(onYes, onNo);
}

void ScreenManager::showNoPictureExplanationPopUp() {
    showPopUp<NoPictureExplanationPopUp>();
}
void ScreenManager::showNudgePopup(const QString &opponentId, const std::vector<PresetMessage> &messages) {
    showPopUp<NudgePopUp>(opponentId, messages);
}
// This pop-up and the two after it take nothing from the caller, so what they show has to come
// from elsewhere.
void ScreenManager::showVipIntroduction() {
    showPopUp<VipIntroductionPopUp>();
}
void ScreenManager::showVipExtendedPopUp() {
    showPopUp<VipExtendedPopUp>();
}
void ScreenManager::showFreeCoinsPopUp() {
    showPopUp<FreeCoinsPopUp>();
}
