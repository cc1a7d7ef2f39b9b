#include "gallery/Exhibit.h"

#include "platform/text/Text.h"
#include "platform/World.h"

#include <cmath>
#include <cstdio>
#include <QPainter>

namespace {

template <class T> void apply(const Node &in, const QStringList &wishes, void (*set)(T &, const QString &)) {
    for (const QString &wish : wishes) {
        const Node *node = &in;
        for (const QString &name : wish.section('=', 0, 0).split('.'))
            node = node ? node->child(name.toUtf8()) : nullptr;
        if (auto *child = dynamic_cast<T *>(const_cast<Node *>(node)))
            set(*child, wish.section('=', 1));
        else
            std::fprintf(stderr, "There is no such child: %s\n", qPrintable(wish));
    }
}

} // namespace

void sendTo(Clip &clip, const QString &frame) {
    bool isNumber = false;
    const int number = frame.toInt(&isNumber);
    isNumber ? clip.gotoAndStop(number) : clip.gotoAndStop(frame.toUtf8());
}

Exhibit::Exhibit(ClipLibrary &library, const QString &name, const Wishes &wishes)
    : _data(library.data(name.toUtf8()))
    , _clip(ClipBuilder::make(_data)) {
    _stage.root->add(_clip);
    apply<Clip>(*_clip, wishes.frames, sendTo);
    apply<Text>(*_clip, wishes.texts, [](Text &text, const QString &words) { text.setText(words); });
}

void Exhibit::show(const QString &frame) {
    sendTo(*_clip, frame);
}

void Exhibit::rest() {
    for (int i = 1; _clip->isPlaying() && i < _clip->totalFrames(); ++i)
        tick();
    if (_clip->isPlaying())
        _clip->gotoAndPlay(1);
}

void Exhibit::tick() {
    World::current().clock.advance(1000 / Frames::USUAL_RATE);
}

QImage Exhibit::picture(double scale, QColor ground) const {
    const QRectF canvas = _data->box.isEmpty() ? QRectF(0, 0, 100, 100) : _data->box;
    const QSize size(int(std::ceil(canvas.width() * scale)), int(std::ceil(canvas.height() * scale)));
    const QTransform transform = QTransform().scale(scale, scale).translate(-canvas.x(), -canvas.y());
    QImage picture(size, QImage::Format_RGB32);
    picture.fill(ground);
    QPainter(&picture).drawImage(0, 0, _clip->picture(transform, size));
    return picture;
}
