/*
 * Asks whether a power-up shall be spent on a message, and advertises the messenger as the other
 * way. The answers go through answer(), so they count at once. The tick for not asking again is
 * kept as a flag of the user, which isDeclined() reads and toggleDontShowAgain() changes.
 */
#include "ui/popups/ParlezoOrUsePowerUpPopUp.h"

#include "logic/controller/UserFlagsController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/MobileAppsUtil.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"

namespace {
// The frames of the tick clip. The current frame also serves as the state of the tick.
constexpr int UNTICKED = 1, TICKED = 2;
} // namespace

bool ParlezoOrUsePowerUpPopUp::isDeclined() {
    return Game::instance().getUser()->flags.contains(DONT_SHOW_AGAIN_PARLEZO_OR_USE_POWER_UP_POPUP);
}

ParlezoOrUsePowerUpPopUp::ParlezoOrUsePowerUpPopUp(const QString &opponentName, const std::function<void()> &onYes,
                                                   const std::function<void()> &onNo)
    : BottomSheet("PopUpAlreadySentMessage") {
    constexpr double BELOW_THE_STAGE = 70, BOX = 56;
    placeByCorner(BELOW_THE_STAGE);
    fill(*_panel, {{"title", "PARLEZO_OR_USE_POWER_UP_TITLE"},
                   {"descriptionText", "PARLEZO_OR_USE_POWER_UP_DESC"},
                   {"dontShowAgain.text", "CHAT_USER_POWER_UP_DONT_REMIND_ME"},
                   {"yesButton.text", "YES_BTN"},
                   {"orLabel", "OR"},
                   {"imageTitle", "PARLEZO_OR_USE_POWER_UP_IMAGE_TITLE"},
                   {"imageText", "PARLEZO_OR_USE_POWER_UP_IMAGE_DESC", "{name}", opponentName},
                   {"getParlezoButton.textfield",
                    MobileAppsUtil::hasParlezoInstalled() ? "USE_PARLEZO_BUTTON" : "GET_PARLEZO_FREE_BUTTON"}});
    // A title of one line moves down towards the text: with a height of 40 it goes 24 lower.
    if (Text &title = *_panel->child<Text>("imageTitle"); title.lineCount() == 1) // its second line stays free
        title.y += title.textHeight() - 16;
    Clip &tick = *_panel->child<Clip>("dontShowAgain");
    // Centres box and label together, as the label's width depends on the language: on a canvas of
    // 640 with 300 of text, x is (640 - 56 - 300) / 2 = 142.
    tick.x = (_panel->canvas().width() - BOX - tick.child<Text>("text")->textWidth()) / 2;
    tick.gotoAndStop(isDeclined() ? TICKED : UNTICKED);

    // Another pop-up or screen that takes its place counts as a no too.
    onDropped = onNo;
    onTap(*_panel, {{"dontShowAgain", [this] { toggleDontShowAgain(); }},
                    {"yesButton", [this, onYes] { answer(onYes); }},
                    {"closeButton", [this, onNo] { answer(onNo); }},
                    {"getParlezoButton", [this, onNo] {
                         // The no is given before the messenger is launched.
                         answer(onNo);
                         MobileAppsUtil::launchParlezo({}, "Chat ad powerup");
                     }}});
    Game::instance().trackerManager->logEvent(AnalyticsConstants::SHOW_PARLEZO_AD_WHEN_POWERUPS_SPENT_IN_CHAT_EVENT);
}

void ParlezoOrUsePowerUpPopUp::toggleDontShowAgain() {
    Clip &tick = *_panel->child<Clip>("dontShowAgain");
    UserFlagsController &flags = *Game::instance().userFlagsController;
    // The clip changes first, and the flag then follows the frame it shows.
    tick.gotoAndStop(tick.currentFrame() == TICKED ? UNTICKED : TICKED);
    // The flag is deleted only if the user has it.
    if (tick.currentFrame() == TICKED)
        flags.addFlag(DONT_SHOW_AGAIN_PARLEZO_OR_USE_POWER_UP_POPUP);
    else if (isDeclined())
        flags.deleteFlags({DONT_SHOW_AGAIN_PARLEZO_OR_USE_POWER_UP_POPUP});
}
