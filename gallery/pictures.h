#pragma once
#include "gallery/View.h"
#include "platform/clips/ClipLibrary.h"

// One clip on a frame or label, or at rest when none is given.
QImage picture(ClipLibrary &library, const QString &name, const QString &frame, const View &view);
// Every frame on which it may stand: the first, those with a label and those where it stops.
QImage looks(ClipLibrary &library, const QString &name, const View &view);
// A film strip: "1-42/3" is every third frame from 1 to 42. Where the clip stops, it is told to go on.
QImage strip(ClipLibrary &library, const QString &name, const QString &range, const View &view);
// Many clips at rest, with their names.
QImage sheet(ClipLibrary &library, const QStringList &names, const View &view);
