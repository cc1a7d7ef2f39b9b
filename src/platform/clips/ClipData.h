#pragma once
#include "platform/clips/ClipScript.h"
#include "platform/clips/FrameKeys.h"
#include "platform/clips/FrameRanges.h"
#include "platform/display/Drawing.h"
#include "platform/text/TextFormat.h"

#include <functional>
#include <memory>
#include <QImage>
#include <set>
#include <variant>

class Clip;
struct ClipData;

struct ClipText {
    QString text;
    TextFormat format;
    QSizeF size;
    bool wordWrap = false;
    double shadowDistance = 0, shadowRim = 0;
    QColor shadowColor = {};
};

struct ClipPicture {
    QImage image;
    QSizeF size;
};

// One part of a clip's drawing, of which each instance of the clip makes a node.
struct ClipPart {
    using Parts = std::vector<ClipPart>;
    using OtherClip = std::shared_ptr<const ClipData>;

    QByteArray name;
    double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, alpha = 1;
    bool visible = true;
    FrameRanges frames;
    FrameKeys keys;
    QByteArray window; // the part beside it that cuts it
    std::variant<Parts, Drawing, ClipText, ClipPicture, OtherClip> content;
};

// All that the instances of a clip have in common.
struct ClipData {
    QByteArray name;
    QRectF box; // what the drawing is made to fill
    int frames = 1;
    std::map<QByteArray, int> labels;
    std::set<int> stops;
    ClipScript script;
    QByteArray className;
    std::vector<ClipPart> parts;
    int nodeCount = 0; // of an instance, with all clips in it

    std::function<std::shared_ptr<Clip>()> newClip; // of its class, still without content
};
