#include "ui/screens/interstitials/AdInterstitial.h"

#include "logic/Game.h"
#include "platform/device/DeviceFacts.h"
#include "ui/backKey.h"

AdInterstitial::AdInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial) {
    hideTheCloseButton();
    on(Event::CLICK, [this] { finish(); });
}

bool AdInterstitial::replacesTips() {
    const DeviceFacts &device = DeviceFacts::instance();
    return (device.isAndroid() || device.isiOS()) && GameUser::getUserCurrentRegion() == "en-US";
}

void AdInterstitial::refresh() {
    constexpr double REQUEST_TIME_OUT = 5000;
    _context.after(REQUEST_TIME_OUT, [this] { displayTheCloseButton(); });
    registerBackButtonForAndroid(_context, [] {}); // it is for the advertisement, which covers the page
    // One that is not ready fails at once, while the page is still on its way to the stage.
    Game::instance().adManager->showInterstitial().onResult(
        _context.guard([this] { _context.after(0, [this] { finish(); }); }));
}
