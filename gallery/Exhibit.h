#pragma once
#include "gallery/View.h"
#include "platform/clips/ClipLibrary.h"
#include "platform/display/Stage.h"

// A clip on a stage of its own, where time is moved by hand.
class Exhibit {
public:
    Exhibit(ClipLibrary &library, const QString &name, const View &view);

    Clip &clip() const { return *_clip; }
    // Lets it play until it stands, or to its first frame when it never does.
    void rest();
    void tick();

    QImage picture() const;

private:
    const View _view;
    const std::shared_ptr<Clip> _clip;
    Stage _stage{QSize(1, 1)};
};

// Makes a clip and does with its children what the view asks for.
std::shared_ptr<Clip> makeClip(ClipLibrary &library, const QString &name, const View &view);
// A number is a frame, anything else a label.
void sendTo(Clip &clip, const QString &frame);
// The frame and label on which it stands.
QString captionOf(const Clip &clip);
