#pragma once
#include "platform/clips/ClipLibrary.h"
#include "platform/display/Stage.h"
#include "platform/World.h"

namespace backend {

// The drawings in `scenes`, put together by words and played frame by frame, on a clock of its own.
//
// A child named "if-snow" is there only when the picture has the word "snow", "if-dusk-night" when it has either.
class Drawing {
public:
    Drawing(QSize size, QStringList words);

    static bool exists(const QString &name);
    // Lays a drawing on top, or into the child of that name which some drawing beneath keeps for it.
    std::shared_ptr<Clip> add(const QString &name, const QByteArray &place = {});
    // The first child of this name that the picture has, or none.
    Node *find(const QByteArray &name) const { return find(*_stage.root, name); }

    // Lets so many frames go by and draws the next one.
    const QImage &next(int skipped = 0);

private:
    static Node *find(Node &in, const QByteArray &name);
    void choose(Node &in) const;

    World _world{Clock::Mode::ByHand, {}};
    ClipLibrary _library;
    Stage _stage;
    const QStringList _words;
};

} // namespace backend
