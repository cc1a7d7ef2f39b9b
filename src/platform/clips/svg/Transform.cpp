/*
 * Reads a list of transforms step by step and multiplies them into one matrix. `readStep` accepts
 * a name only with a fitting count of numbers; all else throws Unreadable.
 */
#include "platform/clips/svg/Transform.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Unreadable.h"

#include <cmath>
#include <QtMath>

namespace {

QTransform readStep(QStringView name, const std::vector<double> &n) {
    const size_t count = n.size();
    if (name == u"translate" && (count == 1 || count == 2))
        return QTransform::fromTranslate(n[0], count > 1 ? n[1] : 0);
    // A single factor is first and last at once, so it serves both directions.
    if (name == u"scale" && (count == 1 || count == 2))
        return QTransform::fromScale(n[0], n[count - 1]);
    if (name == u"rotate" && count == 1)
        return QTransform().rotate(n[0]);
    // Each QTransform call applies before the earlier ones: the centre moves to the origin, the
    // turn follows, and the centre moves back.
    if (name == u"rotate" && count == 3)
        return QTransform().translate(n[1], n[2]).rotate(n[0]).translate(-n[1], -n[2]);
    if (name == u"skewX" && count == 1)
        return QTransform().shear(std::tan(qDegreesToRadians(n[0])), 0);
    if (name == u"skewY" && count == 1)
        return QTransform().shear(0, std::tan(qDegreesToRadians(n[0])));
    if (name == u"matrix" && count == 6)
        return QTransform(n[0], n[1], n[2], n[3], n[4], n[5]);
    throw Unreadable{"no transform: \"" + name.toString() + '"'};
}

} // namespace

QTransform readTransform(QStringView text) {
    QTransform all;
    for (QStringView rest = text.trimmed(); !rest.isEmpty();) {
        const qsizetype open = rest.indexOf('('), close = rest.indexOf(')');
        if (open < 0 || close < open)
            throw Unreadable{"no transform: \"" + text.toString() + '"'};
        // Qt multiplies points from the left, so the later step goes in front. For "translate(4 4)
        // scale(2)" the point (1, 1) is first doubled to (2, 2), then moved to (6, 6).
        all = readStep(rest.left(open).trimmed(), readNumbers(rest.mid(open + 1, close - open - 1))) * all;
        rest = rest.mid(close + 1).trimmed();
        if (rest.startsWith(','))
            rest = rest.mid(1).trimmed();
    }
    return all;
}
