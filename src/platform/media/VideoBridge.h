#pragma once
#include "platform/display/Bitmap.h"
#include "platform/media/Film.h"

#include <QUrl>

// The view in which the clips of a quiz play. It holds a list of clips, known by their place in it.
class VideoBridge {
public:
    static VideoBridge &instance();

    VideoBridge();
    ~VideoBridge() { release(); }
    VideoBridge(const VideoBridge &) = delete;

    // The view lies right above the lowest layer of the stage, the screen, and beneath all that may cover it.
    void setStage(Node &stage) { stage.add(_view, 1); }
    // In pixels of the stage. A film of another shape keeps its own, in the middle.
    void setPlace(const QRectF &place);
    QRectF place() const { return _place; }
    // Which controls lie over the film, by their number. This view has none to show.
    void setControlStyle(int style) { _controlStyle = style; }
    int controlStyle() const { return _controlStyle; }
    // A hidden film runs on, but is not heard.
    void show() { setShown(true); }
    void hide() { setShown(false); }

    // Forgets the former clips and downloads these.
    void buffer(const QList<QUrl> &addresses);
    void release();

    // Brings the first picture of the clip into the view.
    void prepare(int clip);
    void play(int clip) { resume(clip, 0); }
    // Beyond the end of the clip, its last picture stays.
    void resume(int clip, double milliseconds);
    void pause(int clip);

    // They name their clip and come later, from the event loop. Nothing is told any more of a clip that was released
    // or has made room for another one. The first failure, of a download or a film, releases all clips.
    Signal<int> loaded, ready, finished, failed;

private:
    void setShown(bool shown);
    void showPicture(const QImage &picture);
    void open(int clip);
    template <class F> void later(F callback);
    void fail(int clip);

    const std::shared_ptr<Bitmap> _view = std::make_shared<Bitmap>();
    QRectF _place;
    int _controlStyle = 0;
    std::vector<SlotPtr> _downloads;
    QList<QByteArray> _clips; // empty until they have come
    std::shared_ptr<Film> _film;
    int _open = -1; // the clip that the film is of
    bool _preparing = false;
};
