#pragma once
#include "platform/clips/ClipData.h"
#include "platform/display/Node.h"

// A drawing with its animation: a playhead, labels, named children, and scripts that run when the playhead comes to a
// frame. Frames count from 1. A new clip plays by itself, one frame a tick and from the last frame back to the first,
// until something stops it; it stands still while it is off the stage.
//
// Going somewhere takes effect at once, with the script of that frame, which may jump again or remove the clip.
// Only the events that a new clip sends on its first frame wait for its first tick on the stage.
class Clip : public Node {
public:
    ~Clip() override;

    void play();
    void stop();
    void nextFrame();
    void gotoAndStop(int frame);
    void gotoAndStop(QByteArrayView label);
    void gotoAndPlay(int frame);
    void gotoAndPlay(QByteArrayView label);

    bool isPlaying() const { return _playing; }
    int currentFrame() const { return _frame; }
    int totalFrames() const { return _data->frames; }
    // The last label up to the current frame.
    QByteArray currentLabel() const;
    bool hasLabel(QByteArrayView label) const;
    // Whether the current frame shows this child. Children exist in all frames.
    bool isThere(QByteArrayView childName) const;
    // The name of the file that it was made from.
    const QByteArray &drawing() const { return _data->name; }
    // What the drawing is made to fill. It may draw beyond.
    const QRectF &canvas() const { return _data->box; }

protected:
    // All that is drawn in it is there, and it is about to stand on its first frame.
    virtual void built() {}
    // What the scripts leave to the class of the clip.
    virtual void set(const QByteArray &) {}
    virtual void jump() {}

    void arrived() override { followTicks(); }
    void departed() override { followTicks(); }

private:
    friend class ClipBuilder;

    // A child that not all frames show, or not all alike.
    struct Moving {
        const ClipPart *part;
        NodePtr node;
        const Node *home; // once it lies elsewhere, the frames leave it alone
        Offset offset;
    };
    enum class Actions { All, Events, Others };

    void begin();
    void go(int frame, bool play);
    void go(QByteArrayView label, bool play);
    void show(int frame);
    void setWaiting(bool waiting, bool within = false);
    void tick();
    void followTicks();
    void run(Actions actions);
    void run(const ClipAction &action);

    std::shared_ptr<const ClipData> _data = std::make_shared<ClipData>();
    std::vector<Moving> _moving;
    std::vector<std::shared_ptr<Clip>> _clips; // of the drawing
    int _frame = 1;
    bool _playing = false;
    bool _waiting = false;  // the frame of the clip around it does not show it
    bool _greeting = false; // the events of its first frame are still to come
    int _scriptDepth = 0, _jumpsOfScripts = 0;
    SlotPtr _ticks;
};
