#pragma once
#include "platform/clips/Clip.h"

// Makes the nodes of a clip from what all its instances share.
class ClipBuilder {
public:
    static std::shared_ptr<Clip> make(const std::shared_ptr<const ClipData> &data);
    // Gives a new clip of any class its content.
    static void fill(Clip &clip, const std::shared_ptr<const ClipData> &data);

private:
    explicit ClipBuilder(Clip &clip)
        : _clip(clip) {}

    void addParts(Node &to, const ClipPart::Parts &parts);
    NodePtr makeNode(const ClipPart &part);

    Clip &_clip;
};
