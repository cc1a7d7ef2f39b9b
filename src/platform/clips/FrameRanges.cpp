/*
 * Reads a list of frames and ranges and tells whether a frame is among them, both ends of a range
 * included. A text without items leaves no ranges, which stands for all frames.
 */
#include "platform/clips/FrameRanges.h"

#include "platform/clips/svg/Unreadable.h"

#include <QRegularExpression>

FrameRanges FrameRanges::read(QStringView text) {
    // Six digits at most keep toInt from overflowing.
    static const QRegularExpression separator("[ ,;\\s]+"), range("^(\\d{1,6})(?:-(\\d{1,6}))?$");
    FrameRanges ranges;
    for (const QString &item : text.toString().split(separator, Qt::SkipEmptyParts)) {
        const auto match = range.match(item);
        if (!match.hasMatch())
            throw Unreadable{"no frames: \"" + item + '"'};
        const int first = match.captured(1).toInt();
        // A lone 7 becomes 7 to 7.
        ranges._ranges.push_back({first, match.hasCaptured(2) ? match.captured(2).toInt() : first});
    }
    return ranges;
}

bool FrameRanges::contains(int frame) const {
    return all() || std::any_of(_ranges.begin(), _ranges.end(),
                                [&](Range range) { return range.first <= frame && frame <= range.last; });
}
