#pragma once
#include "platform/display/Node.h"

// A short note on a plate that is as large as its text needs.
class EndingChatTooltip final : public Node {
public:
    explicit EndingChatTooltip(const QString &text);
};
