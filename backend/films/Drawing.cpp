/*
 * Puts clips on a stage and plays them. add() makes a clip, hides the children that don't suit the
 * words, and only then hangs it in; next() moves the clips on and draws. The image from next()
 * belongs to the stage, so whoever needs it beyond the next frame should copy it.
 */
#include "films/Drawing.h"

#include <QFile>

namespace backend {

namespace {
const QString FOLDER = BACKEND_FOLDER "/films/scenes/";
}

Drawing::Drawing(QSize size, QStringList words)
    : _library(FOLDER, {})
    , _stage(size)
    , _words(std::move(words)) {}

bool Drawing::exists(const QString &name) {
    return QFile::exists(FOLDER + name + ".svg");
}

std::shared_ptr<Clip> Drawing::add(const QString &name, const QByteArray &place) {
    const auto clip = _library.make(name.toUtf8());
    choose(*clip);
    // When no visible child has this name, the clip goes on top of everything.
    Node *const holder = place.isEmpty() ? nullptr : find(place);
    (holder ? holder : _stage.root.get())->add(clip);
    return clip;
}

// The clock would also deliver what others wait for, who live in another world.
const QImage &Drawing::next(int skipped) {
    // One step more than is skipped: next(0) advances once, next(2) three times.
    for (int i = 0; i <= skipped; ++i)
        _world.frames.clipsAdvance.dispatch();
    _stage.draw();
    return _stage.frame();
}

Node *Drawing::find(Node &in, const QByteArray &name) {
    for (const NodePtr &child : in.children()) {
        // What lies within a hidden child is not found either.
        if (!child->visible)
            continue;
        if (child->name == name)
            return child.get();
        if (Node *found = find(*child, name))
            return found;
    }
    return nullptr;
}

void Drawing::choose(Node &in) const {
    for (const NodePtr &child : in.children()) {
        if (child->name.startsWith("if-"))
            child->visible = std::ranges::any_of(child->name.mid(3).split('-'), [this](const QByteArray &word) {
                return _words.contains(QString::fromUtf8(word));
            });
        choose(*child);
    }
}

} // namespace backend
