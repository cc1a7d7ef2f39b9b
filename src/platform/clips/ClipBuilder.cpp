/*
 * Turns the parts of a ClipData into a tree of nodes, a new one for each instance. Parts in groups
 * belong to the clip being filled, so its playhead moves them too, while another clip in the
 * drawing goes through make() and gets a playhead of its own. _moving keeps plain pointers to the
 * parts, which live as long as the clip holds its _data.
 */
#include "platform/clips/ClipBuilder.h"

#include "platform/clips/Group.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"

namespace {

std::shared_ptr<Text> makeText(const ClipText &field) {
    auto text = std::make_shared<Text>();
    text->setSize(field.size);
    text->setWordWrap(field.wordWrap);
    text->setHardShadow(field.shadowDistance, field.shadowColor, field.shadowRim);
    text->setDefaultFormat(field.format);
    text->setText(field.text);
    return text;
}

} // namespace

std::shared_ptr<Clip> ClipBuilder::make(const std::shared_ptr<const ClipData> &data) {
    auto clip = data->newClip();
    fill(*clip, data);
    return clip;
}

void ClipBuilder::fill(Clip &clip, const std::shared_ptr<const ClipData> &data) {
    clip._data = data;
    ClipBuilder(clip).addParts(clip, data->parts);
    // The class finds its children in place here, before begin() runs the script of the first
    // frame, which may call its set() or jump().
    clip.built();
    clip.begin();
}

void ClipBuilder::addParts(Node &to, const ClipPart::Parts &parts) {
    for (const ClipPart &part : parts) {
        const NodePtr node = makeNode(part);
        node->name = part.name;
        node->x = part.x;
        node->y = part.y;
        node->scaleX = part.scaleX;
        node->scaleY = part.scaleY;
        node->rotation = part.rotation;
        node->alpha = part.alpha;
        node->visible = part.visible;
        to.add(node);
        if (!part.frames.all() || !part.keys.isEmpty())
            _clip._moving.push_back({&part, node, &to, {}});
    }
    // Only now, because a window may come later in the list than the part it cuts. Child i is part
    // i only as long as the node had no children before.
    for (size_t i = 0; i < parts.size(); ++i)
        if (!parts[i].window.isEmpty())
            to.children()[i]->mask = to.child(parts[i].window)->weak_from_this();
}

NodePtr ClipBuilder::makeNode(const ClipPart &part) {
    if (const auto *drawing = std::get_if<Drawing>(&part.content))
        return std::make_shared<Shape>(*drawing);
    if (const auto *text = std::get_if<ClipText>(&part.content))
        return makeText(*text);
    if (const auto *picture = std::get_if<ClipPicture>(&part.content)) {
        auto bitmap = std::make_shared<Bitmap>();
        bitmap->setPicture(picture->image, picture->size);
        return bitmap;
    }
    if (const auto *data = std::get_if<ClipPart::OtherClip>(&part.content))
        return _clip._clips.emplace_back(make(*data));
    const NodePtr group = part.name.isEmpty() ? std::make_shared<Group>() : std::make_shared<Node>();
    addParts(*group, std::get<ClipPart::Parts>(part.content));
    return group;
}
