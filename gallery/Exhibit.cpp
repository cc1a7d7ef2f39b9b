/*
 * Makes a clip, sends its children to the wished frames, writes the wished texts and paints the
 * clip on its ground. An Exhibit puts the clip on its own stage and plays it by moving the clock
 * of the current World, which must exist by then.
 */
#include "gallery/Exhibit.h"

#include "platform/text/Text.h"
#include "platform/World.h"

#include <cstdio>
#include <QPainter>

namespace {

// Splits a wish such as "panel.button=3" at the first equals sign, walks from panel to button and
// hands "3" to set. Later equals signs stay in the value, so a text may contain them. A child that
// is missing or not a T is reported, and the other wishes still count.
template <class T, class F> void forChildren(Node &in, const QStringList &wishes, F set) {
    for (const QString &wish : wishes) {
        Node *node = &in;
        for (const QString &name : wish.section('=', 0, 0).split('.'))
            node = node ? node->child(name.toUtf8()) : nullptr;
        if (auto *child = dynamic_cast<T *>(node))
            set(*child, wish.section('=', 1));
        else
            std::fprintf(stderr, "No child fits \"%s\".\n", qPrintable(wish));
    }
}

} // namespace

void sendTo(Clip &clip, const QString &frame) {
    bool isNumber = false;
    const int number = frame.toInt(&isNumber);
    isNumber ? clip.gotoAndStop(number) : clip.gotoAndStop(frame.toUtf8());
}

QString captionOf(const Clip &clip) {
    return QString("%1 %2").arg(clip.currentFrame()).arg(QString::fromUtf8(clip.currentLabel()));
}

std::shared_ptr<Clip> makeClip(ClipLibrary &library, const QString &name, const View &view) {
    const auto clip = library.make(name.toUtf8());
    // Frames come first, so that the texts are looked up among the children as they stand
    // afterwards.
    forChildren<Clip>(*clip, view.frames, sendTo);
    forChildren<Text>(*clip, view.texts, [](Text &text, const QString &words) { text.setText(words); });
    return clip;
}

Exhibit::Exhibit(ClipLibrary &library, const QString &name, const View &view)
    : _view(view)
    , _clip(makeClip(library, name, view)) {
    _stage.root->add(_clip);
}

void Exhibit::rest() {
    // At most one tick less than there are frames, so 39 for a clip of 40, which bounds the wait
    // for clips that loop.
    for (int i = 1; _clip->isPlaying() && i < _clip->totalFrames(); ++i)
        tick();
    if (_clip->isPlaying())
        _clip->gotoAndPlay(1);
}

void Exhibit::tick() {
    World::current().clock.advance(1000 / Frames::USUAL_RATE);
}

QImage Exhibit::picture() const {
    const QRectF &canvas = _clip->canvas();
    QImage picture(_view.sizeFor(canvas), QImage::Format_RGB32);
    picture.fill(_view.ground);
    // The painter is a temporary and ends with this statement, so nothing paints on the picture
    // any more when it is returned.
    QPainter(&picture).drawImage(0, 0, _clip->picture(_view.placeFor(canvas), picture.size()));
    return picture;
}
