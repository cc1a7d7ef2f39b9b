/*
 * Reads the keys of an animation and works out the offset at a frame. FrameKeys::read keeps the
 * keys in strictly rising order of frames, which FrameKeys::at relies on to find the two around a
 * frame. Both go through MEMBERS, so a new field of Offset must be listed there to be read and
 * blended.
 */
#include "platform/clips/FrameKeys.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Unreadable.h"

#include <cmath>
#include <map>
#include <QStringList>

namespace {

const std::map<QString, double Offset::*> MEMBERS = {
    {"dx", &Offset::dx},     {"dy", &Offset::dy},       {"scale", &Offset::scale},
    {"turn", &Offset::turn}, {"alpha", &Offset::alpha},
};

} // namespace

FrameKeys FrameKeys::read(QStringView text) {
    FrameKeys keys;
    for (const QStringView item : text.split(u';')) {
        const QStringList words = item.toString().simplified().split(' ', Qt::SkipEmptyParts);
        if (words.isEmpty())
            continue;
        // Each key starts from the plain Offset, not from the key before: a bare "10" means the
        // drawn place and look.
        Key key{int(readLength(words.first())), {}};
        for (const QString &word : words.mid(1)) {
            const auto member = MEMBERS.find(word.section('=', 0, 0));
            if (member == MEMBERS.end())
                throw Unreadable{"no offset of a key: \"" + word + '"'};
            key.offset.*member->second = readLength(word.section('=', 1));
        }
        if (!keys._keys.empty() && key.frame <= keys._keys.back().frame)
            throw Unreadable{"keys are not in the order of their frames: \"" + text.toString() + '"'};
        keys._keys.push_back(key);
    }
    return keys;
}

Offset FrameKeys::at(int frame) const {
    if (_keys.empty())
        return {};
    const auto next = std::find_if(_keys.begin(), _keys.end(), [&](const Key &key) { return key.frame >= frame; });
    if (next == _keys.end())
        return _keys.back().offset;
    // The first key has none before it, so std::prev must not be reached from there.
    if (next == _keys.begin() || next->frame == frame)
        return next->offset;
    const Key &last = *std::prev(next);
    // Rising frames keep the divisor above 0. Between "1 dy=-760" and a bare "10", frame 4 has the
    // share 3 / 9 and dy -506.67.
    const double share = double(frame - last.frame) / (next->frame - last.frame);
    Offset offset;
    for (const auto &[name, member] : MEMBERS)
        offset.*member = std::lerp(last.offset.*member, next->offset.*member, share);
    return offset;
}
