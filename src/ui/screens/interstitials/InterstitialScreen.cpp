/*
 * Gives the interstitials a common frame: a curtain, a layer for drawings and a close key above
 * it. The Back key takes the same way as a tap: it sends the close key a click, which calls
 * onClose(), and that calls finish() unless a subclass does something else.
 */
#include "ui/screens/interstitials/InterstitialScreen.h"

#include "clips/Clips.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "ui/backKey.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

InterstitialScreen::InterstitialScreen(const Interstitial &interstitial)
    : _interstitial(interstitial)
    , _closeButton(Clips::make("CloseButtonInterstitial")) {
    MobileUIUtils::addCurtainBackground(*this);
    // Added before the key, so that drawings which show() puts in later still lie under it.
    add(_page);
    _closeButton->scaleX = _closeButton->scaleY = UIUtils::scaleRatio();
    _closeButton->name = "closeButton";
    add(_closeButton);
    onTap(*_closeButton, {}, [this] { onClose(); });
}

std::shared_ptr<Clip> InterstitialScreen::show(const QByteArray &drawing) {
    const auto clip = Clips::make(drawing);
    clip->x = UIUtils::stageWidth() / 2.;
    clip->y = UIUtils::stageHeight() / 2.;
    clip->scaleX = clip->scaleY = UIUtils::scaleRatio();
    _page->add(clip);
    return clip;
}

void InterstitialScreen::displayTheCloseButton() {
    _closeButton->visible = true;
}

void InterstitialScreen::hideTheCloseButton() {
    _closeButton->visible = false;
}

void InterstitialScreen::tapCloseButton() {
    // A page that hides its key thereby turns off the Back key as well.
    if (_closeButton->visible)
        _closeButton->send(Event::CLICK);
}

void InterstitialScreen::finish(bool displayDummyLoadingScreen) {
    // Timers and answers may call this late; off the stage it must not close whatever came next.
    if (isOnStage())
        Game::instance().quizController->closeInterstitial(displayDummyLoadingScreen);
}

void InterstitialScreen::trackAction(const QJsonObject &properties) const {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::INTERSTITIAL_ACTION_EVENT + (' ' + _interstitial.id),
                                              properties);
}

void InterstitialScreen::arrived() {
    registerBackButtonForAndroid(_context, [this] { tapCloseButton(); });
    Screen::arrived();
}
