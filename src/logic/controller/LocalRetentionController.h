#pragma once
#include "logic/controller/AbstractController.h"

// Notices that call a new player back during the first week. They are set once in the life of an installation, and
// taken back as soon as the player has begun to play with others.
class LocalRetentionController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void setupRetention();
    void cancelRetention();
};
