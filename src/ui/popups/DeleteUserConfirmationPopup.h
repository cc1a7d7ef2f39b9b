#pragma once
#include "ui/popups/TickBoxQuestion.h"

class PvPStatus;

// Before a game is deleted. An opponent who has written messages can be reported on the way.
class DeleteUserConfirmationPopup final : public TickBoxQuestion {
public:
    explicit DeleteUserConfirmationPopup(const PvPStatus &challenge);
};
