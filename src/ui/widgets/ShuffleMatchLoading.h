#pragma once
#include "platform/display/Node.h"

// Covers a part of the stage while other players are looked for.
class ShuffleMatchLoading final : public Node {
public:
    ShuffleMatchLoading(double width, double height);
    void updateText(const QString &key);
};
