/*
 * Shows a loading wheel while a subclass asks for its offer. refresh() starts a time limit and
 * calls request(); the subclass then calls showOffer(), or finish() if there is nothing to show.
 */
#include "ui/screens/interstitials/OfferInterstitial.h"

#include "clips/Clips.h"
#include "util/UIUtils.h"

OfferInterstitial::OfferInterstitial(const Interstitial &interstitial)
    : InterstitialScreen(interstitial)
    , _stage(show("EmptyStage"))
    , _wheel(Clips::make("RotatingLoadingWheelCentered")) {
    hideTheCloseButton();
    _wheel->x = UIUtils::stageWidth() / 2.;
    _wheel->y = UIUtils::stageHeight() / 2.;
    _wheel->scaleX = _wheel->scaleY = UIUtils::scaleRatio();
    add(_wheel);
}

void OfferInterstitial::refresh() {
    constexpr double REQUEST_TIME_OUT = 5000;
    // Set before the request, because showOffer() removes this timer and needs it to exist.
    _timer = _context.after(REQUEST_TIME_OUT, [this] { finish(); });
    request();
}

std::shared_ptr<Clip> OfferInterstitial::showOffer(const QByteArray &drawing) {
    constexpr double DELAY_BEFORE_CLOSE_BUTTON = 3000;
    constexpr double PLACE = 35, SIZE = 43; // of the wheel, where the key will be
    _timer->remove();
    _stage->removeFromParent();
    _wheel->x = _wheel->y = PLACE * UIUtils::scaleRatio();
    // Divided by the drawing's own width: a wheel 86 wide gets half the usual scale and ends up 43
    // wide.
    _wheel->scaleX = _wheel->scaleY = SIZE * UIUtils::scaleRatio() / _wheel->canvas().width();
    _timer = _context.after(DELAY_BEFORE_CLOSE_BUTTON, [this] {
        _wheel->removeFromParent();
        displayTheCloseButton();
    });
    return show(drawing);
}
