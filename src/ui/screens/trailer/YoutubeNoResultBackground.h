#pragma once
#include "platform/display/Node.h"

// Tells as silent films do why there is nothing to see.
class YoutubeNoResultBackground final : public Node {
public:
    YoutubeNoResultBackground(const QString &reason, const std::function<void()> &onClose);
};
