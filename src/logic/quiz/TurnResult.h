#pragma once
#include "logic/controller/AbstractController.h"

// The result of a turn: shows it and hands it to the `ResultUpload`.
class TurnResult final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void show(bool waitForLoadingDone);

private:
    void send();
};
