#pragma once
#include "logic/controller/AbstractController.h"

// Whether the player is still a beginner, who gets a hand with the first quizzes.
class TutorialController final : public AbstractController {
public:
    static constexpr auto TUTORIAL_KEY = "StartTutorial"; // the player's flag

    using AbstractController::AbstractController;

    bool isInTutorialMode() const;
    bool isFirstTimeUser() const;
};
