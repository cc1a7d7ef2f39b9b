#pragma once
#include "platform/display/Node.h"

// Tells what a point of the graph stands for: the games of its player, and above them those of the other one where
// both points lie close together. Its origin is the middle of the point.
class StatsTooltip final : public Node {
public:
    StatsTooltip(int amount, bool isPointingToUser, std::optional<int> secondAmount = {});

private:
    void addBox(int amount, bool isUser, double bottom, double upperRadius, double lowerRadius);
};
