#pragma once
#include "platform/clips/ClipLibrary.h"
#include "platform/display/Stage.h"

// What the children of a clip shall show, as "child=value". A child of a child is "panel.button".
struct Wishes {
    QStringList frames; // numbers or labels
    QStringList texts;
};

// A clip on a stage of its own, where time is moved by hand.
class Exhibit {
public:
    Exhibit(ClipLibrary &library, const QString &name, const Wishes &wishes);

    Clip &clip() const { return *_clip; }
    const ClipData &data() const { return *_data; }
    // Stands on a frame, given by its number or label.
    void show(const QString &frame);
    // Lets it play until it stands, or to its first frame when it never does.
    void rest();
    void tick();

    QImage picture(double scale, QColor ground) const;

private:
    Stage _stage{QSize(1, 1)};
    const std::shared_ptr<const ClipData> _data;
    const std::shared_ptr<Clip> _clip;
};

// A number is a frame, anything else a label.
void sendTo(Clip &clip, const QString &frame);
