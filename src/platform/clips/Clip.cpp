/*
 * Moves a playhead over the frames of shared ClipData and carries out what it finds there. Jumps
 * come through go() and steps of time through tick(); both call show(), which applies presence and
 * offsets to the nodes, and then run() with the script of the frame. followTicks() takes or drops
 * the subscription to clipsAdvance to suit the stage, _playing, _waiting and _greeting. Through
 * setWaiting() a clip tells the clips in it whether its frame shows them. Scripts can re-enter all
 * of this, so a frame is settled before its script runs.
 */
#include "platform/clips/Clip.h"

#include "platform/Log.h"
#include "platform/text/Text.h"
#include "platform/World.h"

namespace {

// Scripts and listeners that send a clip in circles would never come to an end.
constexpr int MOST_JUMPS_AT_ONCE = 100;

// Applies only the change between two offsets, so that what code has done to the node meanwhile
// stays. A node that code has scaled to 3 while its key had 1.5 goes to 4 under a key of 2, by 3 /
// 1.5 * 2.
void move(Node &node, const Offset &from, const Offset &to, const ClipPart &drawn) {
    node.x += to.dx - from.dx;
    node.y += to.dy - from.dy;
    node.rotation += to.turn - from.turn;
    // From nothing there is no way back by factors, so the drawing counts.
    node.scaleX = from.scale == 0 ? drawn.scaleX * to.scale : node.scaleX / from.scale * to.scale;
    node.scaleY = from.scale == 0 ? drawn.scaleY * to.scale : node.scaleY / from.scale * to.scale;
    node.alpha = from.alpha == 0 ? drawn.alpha * to.alpha : node.alpha / from.alpha * to.alpha;
}

// Whether the frame of a clip leaves out neither this nor anything around it.
bool isInFrame(const Node *node, const Node *clip) {
    while (node && node != clip && node->present)
        node = node->parent();
    return !node || node == clip;
}

} // namespace

Clip::~Clip() {
    if (_ticks)
        _ticks->remove();
}

void Clip::play() {
    _playing = true;
    followTicks();
}

void Clip::stop() {
    _playing = false;
    followTicks();
}

void Clip::nextFrame() {
    if (_frame < totalFrames())
        gotoAndStop(_frame + 1);
}

void Clip::gotoAndStop(int frame) {
    go(frame, false);
}
void Clip::gotoAndStop(QByteArrayView label) {
    go(label, false);
}
void Clip::gotoAndPlay(int frame) {
    go(frame, true);
}
void Clip::gotoAndPlay(QByteArrayView label) {
    go(label, true);
}

// The labels are sorted by name, so all are compared by frame: with a at 1 and b at 5, frame 4
// gives a. Of two on one frame the first by name wins, and before the first label the answer is
// empty.
QByteArray Clip::currentLabel() const {
    const std::pair<const QByteArray, int> *last = nullptr;
    for (const auto &label : _data->labels)
        if (label.second <= _frame && (!last || label.second > last->second))
            last = &label;
    return last ? last->first : QByteArray();
}

bool Clip::hasLabel(QByteArrayView label) const {
    return _data->labels.contains(label.toByteArray());
}

bool Clip::isThere(QByteArrayView childName) const {
    const Node *node = child(childName);
    return node && isInFrame(node, this);
}

void Clip::go(QByteArrayView label, bool play) {
    const auto found = _data->labels.find(label.toByteArray());
    if (found != _data->labels.end())
        go(found->second, play);
    else
        Log("Clips").warn(QString::fromUtf8(drawing()) + " has no label \"" + QString::fromUtf8(label) + '"');
}

void Clip::go(int frame, bool play) {
    // Only jumps made while a script runs are counted. The first 99 are carried out, the 100th is
    // refused with an error and later ones silently, until the outermost script ends and sets the
    // count back.
    if (_scriptDepth > 0 && ++_jumpsOfScripts >= MOST_JUMPS_AT_ONCE) {
        if (_jumpsOfScripts == MOST_JUMPS_AT_ONCE)
            Log("Clips").error(QString::fromUtf8(drawing()) + " is sent in circles");
        return;
    }
    // The script may take the clip from its last owner, and run() still uses members after that.
    const NodePtr keep = shared_from_this();
    show(frame);
    // Events still owed to frame 1 survive only a jump to frame 1. The run below then leaves them
    // out, since a tick will send them.
    _greeting = _greeting && _frame == 1;
    // A stop on the target frame wins over play, so gotoAndPlay() can leave the clip standing.
    _playing = play && !_data->stops.contains(_frame);
    if (_ticks) // from here it moves on in the next tick, also when this one has not come to it yet
        std::exchange(_ticks, nullptr)->remove();
    followTicks();
    run(_greeting ? Actions::Others : Actions::All);
}

// As a new clip does.
void Clip::begin() {
    show(1);
    _playing = !_data->stops.contains(1);
    const auto script = _data->script.find(1);
    _greeting = script != _data->script.end() &&
                std::any_of(script->second.begin(), script->second.end(), std::mem_fn(&ClipAction::isEvent));
    followTicks();
    run(Actions::Others);
}

void Clip::show(int frame) {
    _frame = std::clamp(frame, 1, totalFrames());
    bool othersArePresent = false;
    for (Moving &moving : _moving) {
        Node &node = *moving.node;
        if (node.parent() != moving.home)
            continue;
        const bool present = moving.part->frames.contains(_frame);
        othersArePresent |= present != node.present;
        node.present = present;
        const Offset offset = moving.part->keys.at(_frame);
        if (offset != moving.offset)
            move(node, std::exchange(moving.offset, offset), offset, *moving.part);
    }
    // One change of presence can hide a group with clips deep in it, so the whole way up from each
    // clip is looked at again.
    if (othersArePresent)
        for (const auto &clip : _clips)
            clip->setWaiting(_waiting || !isInFrame(clip.get(), this));
}

// While the clip around it leaves it out, it stands on its first frame, ready to begin.
// A clip deeper within that shows one of several looks keeps the one that code has chosen.
void Clip::setWaiting(bool waiting, bool within) {
    if (waiting == _waiting)
        return;
    _waiting = waiting;
    if (waiting && !(within && _data->stops.contains(1)))
        begin();
    for (const auto &clip : _clips)
        clip->setWaiting(waiting || !isInFrame(clip.get(), this), true);
    followTicks();
}

void Clip::followTicks() {
    const bool moves = isOnStage() && !_waiting && (_greeting || (_playing && totalFrames() > 1));
    if (moves && !_ticks)
        _ticks = World::current().frames.clipsAdvance.add([this] { tick(); });
    else if (!moves && _ticks)
        std::exchange(_ticks, nullptr)->remove();
}

void Clip::tick() {
    const NodePtr keep = shared_from_this();
    const SlotPtr ticks = _ticks;
    // Read before the listeners run: one that calls play() on a standing clip gets it moving with
    // the next tick, not this one.
    const bool playing = _playing;
    if (std::exchange(_greeting, false))
        run(Actions::Events);
    if (_ticks != ticks) // a listener has stopped it, sent it elsewhere or taken it away
        return;
    if (!playing)
        return followTicks();
    show(_frame % totalFrames() + 1);
    _playing = !_data->stops.contains(_frame);
    followTicks();
    run(Actions::All);
}

void Clip::run(Actions actions) {
    const auto script = _data->script.find(_frame);
    if (script == _data->script.end())
        return;
    ++_scriptDepth;
    // A jump among the actions runs the script of its target at once, after which the rest of this
    // frame's actions still follow.
    for (const ClipAction &action : script->second)
        if (actions == Actions::All || action.isEvent() == (actions == Actions::Events))
            run(action);
    if (--_scriptDepth == 0)
        _jumpsOfScripts = 0;
}

void Clip::run(const ClipAction &action) {
    using Word = ClipAction::Word;
    switch (action.word) {
    case Word::Send:
    case Word::Bubble:
        return send(Event(action.name, action.word == Word::Bubble));
    case Word::Show:
    case Word::Hide:
        if (Node *const node = child(action.name))
            node->visible = action.word == Word::Show;
        return;
    case Word::Colour:
        if (Text *const text = child<Text>(action.name))
            text->setColor(action.color);
        return;
    case Word::Play:
    case Word::Halt:
        if (Clip *const clip = child<Clip>(action.name))
            action.word == Word::Play ? clip->play() : clip->stop();
        return;
    case Word::GoTo:
    case Word::Stand: {
        bool isNumber = false;
        const int frame = action.name.toInt(&isNumber);
        const bool play = action.word == Word::GoTo;
        return isNumber ? go(frame, play) : go(action.name, play);
    }
    case Word::Set:
        return set(action.name);
    case Word::Jump:
        return jump();
    }
}
