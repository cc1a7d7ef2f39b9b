/*
 * Shows how a sending goes, one plate at a time: each new state replaces the plate before it, and
 * success or failure also starts the delay after which the page finishes.
 */
#include "ui/screens/interstitials/ThankYouInterstitialScreen.h"

#include "ui/widgets/SendingMessageTootlipUtil.h"
#include "util/UIUtils.h"

void ThankYouInterstitialScreen::showSendingMessage() {
    showPlate(SendingMessageTootlipUtil::createSendingMessage());
}

void ThankYouInterstitialScreen::showSendMessageSuccess() {
    showPlate(SendingMessageTootlipUtil::createSuccessMessage());
    closeSoon();
}

void ThankYouInterstitialScreen::showSendMessageError() {
    showPlate(SendingMessageTootlipUtil::createErrorMessage());
    closeSoon();
}

void ThankYouInterstitialScreen::showPlate(const NodePtr &plate) {
    constexpr double TOP = 500;
    // There is no plate yet on the first call.
    if (_plate)
        _plate->removeFromParent();
    _plate = plate;
    add(plate);
    plate->x = (UIUtils::stageWidth() - plate->width()) / 2;
    plate->y = TOP;
}

void ThankYouInterstitialScreen::closeSoon() {
    constexpr double DELAY = 1000;
    // The second's delay leaves time to read the result.
    _context.after(DELAY, [this] { finish(); });
}
