#pragma once
#include "logic/controller/AbstractController.h"

class ProfileController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void reportProfile(const QString &facebookId);
    // The player no longer likes this; their profile may still hold it.
    void updateUserWithUnLike(const QString &likeId);
};
