/*
 * Plays a promotional film with its own background and opens the advertised app when the button is
 * tapped. The film steers the page by events: two of them fill the chat bubbles, and the last one
 * swaps the wheel in the corner for the close key. Until then the Back key does nothing either.
 */
#include "ui/screens/interstitials/ParlezoInterstitial.h"

#include "clips/Clips.h"
#include "logic/interstitials/InterstitialManager.h"
#include "logic/managers/MobileAppsUtil.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

ParlezoInterstitial::ParlezoInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial) {
    constexpr double PLACE = 40, WHEEL_SCALE = 0.63;
    hideTheCloseButton();
    // Index 1 puts the colour low in the stack; added at the end, it would cover the page.
    add(MobileUIUtils::createDefaultBackground("#199BD4"), 1);
    const auto promotion = show("ParlezoPromotionInterstitial");
    fill(*promotion, {{"descriptionBig", "PARLEZO_PROMOTION_TITLE"},
                      {"descriptionMedium", "PARLEZO_PROMOTION_SUBTITLE_PART1"},
                      {"descirptionText", "PARLEZO_PROMOTION_SUBTITLE_PART2"},
                      {"checkItOutBtn.textfield", "PARLEZO_PROMOTION_ACTION_BUTTON"}});
    const auto wheel = Clips::make("RotatingLoadingWheelCentered");
    wheel->x = wheel->y = PLACE * UIUtils::scaleRatio();
    wheel->scaleX = wheel->scaleY = WHEEL_SCALE * UIUtils::scaleRatio();
    add(wheel);

    // The listeners belong to the film, so they take it by reference: a shared pointer in them
    // would make it keep itself alive.
    Clip &film = *promotion;
    film.on("firstChatTextDisplayed", [&film] { fill(film, {{"chatFirstText.textfield", "BONUS_POPUP_BUTTON"}}); });
    film.on("secondChatTextDisplayed", [&film] {
        fill(film, {{"chatSecondText.textfield", "PARLEZO_PROMOTION_BUBBLE2"}});
    });
    film.on("animationCompleted", [this, &wheel = *wheel] {
        wheel.removeFromParent();
        displayTheCloseButton();
    });
    onTap(film, "checkItOutBtn", [this] {
        MobileAppsUtil::launchParlezo({}, "Parlezo Interstitial");
        trackAction();
    });
    InterstitialManager::instance().onDisplayed(interstitial.id);
}
