#pragma once
#include "platform/display/Node.h"

// A dark house, in which something is about to begin.
class YoutubeLoadingBackground final : public Node {
public:
    explicit YoutubeLoadingBackground(const std::function<void()> &onClose);
};
