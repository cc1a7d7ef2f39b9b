#include "logic/controller/InterstitialController.h"

#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/Logger.h"

void InterstitialController::showInterstitial() {
    Logger::info("No interstitial to display, going back to menu");
    _game.quizController->closeInterstitial();
}

void InterstitialController::showStandaloneVipInterstitial() {
    _game.screenManager->showStandaloneVipInterstitial();
}
