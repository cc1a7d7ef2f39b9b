/*
 * Draws clips of a library as still pictures, one alone or several on a contact sheet. Each
 * function brings an Exhibit to a frame or to rest, takes its picture and lets it go again. What
 * is collected on a sheet is drawn at the end on the ground of the view.
 */
#include "gallery/pictures.h"

#include "gallery/ContactSheet.h"
#include "gallery/Exhibit.h"

#include <QRegularExpression>

QImage picture(ClipLibrary &library, const QString &name, const QString &frame, const View &view) {
    Exhibit exhibit(library, name, view);
    frame.isEmpty() ? exhibit.rest() : sendTo(exhibit.clip(), frame);
    return exhibit.picture();
}

QImage looks(ClipLibrary &library, const QString &name, const View &view) {
    const auto data = library.data(name.toUtf8());
    // A sorted set, so a frame that both stops and has a label appears once, in the order of the
    // timeline.
    std::set<int> frames = data->stops;
    frames.insert(1);
    for (const auto &[label, frame] : data->labels)
        frames.insert(frame);
    ContactSheet sheet;
    for (const int frame : frames) {
        // A new exhibit for each frame, so that nothing set on an earlier one shows in the next.
        Exhibit exhibit(library, name, view);
        exhibit.clip().gotoAndStop(frame);
        sheet.add(exhibit.picture(), captionOf(exhibit.clip()));
    }
    return sheet.picture(view.ground);
}

QImage strip(ClipLibrary &library, const QString &name, const QString &range, const View &view) {
    static const QRegularExpression form("^(\\d+)-(\\d+)(?:/(\\d+))?$");
    const auto match = form.match(range);
    if (!match.hasMatch())
        return {};
    const int first = match.captured(1).toInt(), last = match.captured(2).toInt();
    // Without "/n" the third capture is empty and toInt() gives 0, which becomes a step of 1.
    const int step = std::max(1, match.captured(3).toInt());

    Exhibit exhibit(library, name, view);
    if (first > 1)
        exhibit.clip().gotoAndPlay(first);
    ContactSheet sheet;
    // Frames left out are played too, as the clip has to pass them. "5-11/3" adds a picture at i =
    // 0, 3 and 6.
    for (int i = 0; i <= last - first; ++i) {
        if (i > 0)
            exhibit.tick();
        // Read before play() below, which would hide that the clip had stopped.
        const QString stop = exhibit.clip().isPlaying() ? "" : " (stops)";
        if (i % step == 0)
            sheet.add(exhibit.picture(), captionOf(exhibit.clip()) + stop);
        exhibit.clip().play();
    }
    return sheet.picture(view.ground);
}

QImage sheet(ClipLibrary &library, const QStringList &names, const View &view) {
    constexpr int LARGEST = 300;
    ContactSheet sheet;
    for (const QString &name : names) {
        Exhibit exhibit(library, name, view);
        exhibit.rest();
        const QImage picture = exhibit.picture();
        const bool isLarge = std::max(picture.width(), picture.height()) > LARGEST;
        sheet.add(isLarge ? picture.scaled(LARGEST, LARGEST, Qt::KeepAspectRatio, Qt::SmoothTransformation) : picture,
                  name);
    }
    return sheet.picture(view.ground);
}
