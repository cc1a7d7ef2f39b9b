#pragma once
#include "logic/records/PresetMessage.h"
#include "ui/popups/BottomSheet.h"

#include <vector>

// Up to three messages, of which one nudges the opponent.
class NudgePopUp final : public BottomSheet {
public:
    NudgePopUp(const QString &opponentId, const std::vector<PresetMessage> &messages);
};
