/*
 * Shows one clip of a folder and builds it anew when a file, the view or the chosen clip changes.
 * All these ways end in open, which reads the drawings and replaces what is on the stage. Keys
 * play the clip or change the view, and the title follows at each frame of the current World,
 * which must exist before the window.
 */
#include "gallery/Window.h"

#include "clips/Clips.h"
#include "gallery/Exhibit.h"
#include "platform/display/Shape.h"
#include "platform/World.h"

#include <QDir>
#include <QShortcut>
#include <QVBoxLayout>

// The stage takes its size from the member, as the parameter has been moved from by then. This
// works because _view is declared before _stage.
Window::Window(QString folder, QString name, QString frame, View view)
    : _folder(std::move(folder))
    , _name(std::move(name))
    , _view(std::move(view))
    , _stage(_view.size) {
    auto *layout = new QVBoxLayout(this);
    layout->setContentsMargins({});
    layout->addWidget(new StageWidget(_stage));
    addKeys();
    QObject::connect(&_watcher, &QFileSystemWatcher::directoryChanged, this, [this] { reload(); });
    QObject::connect(&_watcher, &QFileSystemWatcher::fileChanged, this, [this] { reload(); });
    _frames = World::current().frames.onFrame([this] { updateTitle(); });
    // Sets _clip, which the keys, the reloading and the title use without a check for null.
    open(frame);
}

// The handler holds this window, so it must not be called once the window is gone.
Window::~Window() {
    _frames->remove();
}

void Window::addKeys() {
    const auto on = [this](QKeySequence key, auto act) {
        QObject::connect(new QShortcut(key, this), &QShortcut::activated, this, act);
    };
    // Frames count from 1: of 40 frames, 39 leads to 40, and 40 % 40 + 1 leads back to 1.
    on(Qt::Key_Right, [this] { _clip->gotoAndStop(_clip->currentFrame() % _clip->totalFrames() + 1); });
    on(Qt::Key_Left, [this] {
        const int frame = _clip->currentFrame();
        _clip->gotoAndStop(frame > 1 ? frame - 1 : _clip->totalFrames());
    });
    on(Qt::Key_Space, [this] { _clip->isPlaying() ? _clip->stop() : _clip->play(); });
    on(Qt::Key_Return, [this] { _clip->gotoAndPlay(1); });
    on(Qt::Key_Down, [this] { change(1); });
    on(Qt::Key_Up, [this] { change(-1); });
    on(Qt::Key_Plus, [this] { zoom(1.25); });
    on(Qt::Key_Minus, [this] { zoom(0.8); });
    on(Qt::Key_G, [this] {
        _view.ground = _view.ground == View::VELVET ? View::PAPER : View::VELVET;
        reload();
    });
    on(Qt::Key_Escape, [this] { close(); });
}

void Window::open(const QString &frame) {
    const QDir folder(_folder);
    for (const QString &file :
         folder.entryList({"*.svg"})) // an editor that writes a new file ends the watch on the old
        _watcher.addPath(folder.filePath(file));
    _watcher.addPath(_folder);

    // A new library each time, so that no drawing is kept from an earlier reading.
    ClipLibrary library(_folder, Clips::classes());
    _clip = makeClip(library, _name, _view);
    const QTransform place = _view.placeFor(_clip->canvas());
    _clip->x = place.dx();
    _clip->y = place.dy();
    _clip->scaleX = _clip->scaleY = place.m11();
    QPainterPath all;
    all.addRect(QRectF(QPointF(), _stage.size()));
    _stage.root->removeChildren();
    // The ground goes in before the clip, which is thus drawn over it.
    _stage.root->addNew<Shape>()->draw(all, _view.ground);
    _stage.root->add(_clip);
    if (!frame.isEmpty())
        sendTo(*_clip, frame);
}

// Shows the same look of what is in the file now.
void Window::reload() {
    // A clip that stands is sent back to its frame; one that plays gets no frame and begins as a
    // new clip does.
    open(_clip->isPlaying() ? QString() : QString::number(_clip->currentFrame()));
}

void Window::change(int step) {
    const QStringList files = QDir(_folder).entryList({"*.svg"});
    // When the current file is gone, indexOf gives -1: a step of 1 then opens the first file, and
    // a step of -1 does nothing, as at either end of the list.
    const qsizetype next = files.indexOf(_name + ".svg") + step;
    if (next < 0 || next >= files.size())
        return;
    _name = files[next].chopped(4);
    open({});
}

void Window::zoom(double factor) {
    // Starts from the scale in effect, because _view.scale is 0 while the drawing is fitted, and 0
    // would stay 0. A fitted scale of 2 becomes 2.5 and is fixed from then on.
    _view.scale = _view.placeFor(_clip->canvas()).m11() * factor;
    reload();
}

void Window::updateTitle() {
    setWindowTitle(_name + "  " + captionOf(*_clip));
}
