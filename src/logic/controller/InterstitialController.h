#pragma once
#include "logic/controller/AbstractController.h"

// What the player sees between two quizzes.
class InterstitialController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // Whatever it is, `QuizController::closeInterstitial` follows.
    void showInterstitial();
    void showStandaloneVipInterstitial();
};
