/*
 * Collects the gradients of a drawing by id and makes brushes of them. Gradients::read stores each
 * one as it stands, with its link unresolved; brush has complete follow the links, then builds a
 * Qt gradient. So a gradient may link to one that comes later, as long as both are read before the
 * brush is asked for.
 */
#include "platform/clips/svg/Gradients.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Style.h"
#include "platform/clips/svg/Transform.h"
#include "platform/clips/svg/Unreadable.h"

namespace {

QGradientStop readStop(const QXmlStreamAttributes &attributes) {
    std::map<QString, QString> values = {{"offset", "0"}, {"stop-color", "black"}, {"stop-opacity", "1"}};
    for (const auto &attribute : attributes)
        values[attribute.name().toString()] = attribute.value().toString();
    // Rules of the style come second and so win over attributes of the same name, as in CSS.
    for (const QString &rule : values["style"].split(';'))
        values[rule.section(':', 0, 0).trimmed()] = rule.section(':', 1).trimmed();
    return {readShare(values["offset"]), readColor(values["stop-color"], readShare(values["stop-opacity"]))};
}

} // namespace

void Gradients::read(QXmlStreamReader &xml) {
    Source source;
    source.radial = xml.name() == u"radialGradient";
    for (const auto &attribute : xml.attributes())
        source.attributes[attribute.name().toString()] = attribute.value().toString();
    // Names come without their prefix, so href and xlink:href are the same here. The first
    // character, the # of a link, is dropped.
    source.link = source.attributes["href"].mid(1);
    while (xml.readNextStartElement()) {
        if (xml.name() == u"stop")
            source.stops.push_back(readStop(xml.attributes()));
        // Moves to the end of the child; without it the loop would stop at the close of the first
        // one.
        xml.skipCurrentElement();
    }
    if (source.stops.isEmpty() && source.link.isEmpty())
        throw Unreadable{"gradient \"" + source.attributes["id"] + "\" has no stops"};
    // A stop never lies before the one that it follows, and Qt wants them apart.
    for (qsizetype i = 1; i < source.stops.size(); ++i)
        source.stops[i].first = std::max(source.stops[i].first, source.stops[i - 1].first);
    // Going backwards leaves the last stop in place: 0.5 and 0.5 become 0.499999 and 0.5. The
    // clamp lets none move up or fall below 0.
    for (qsizetype i = source.stops.size() - 1; i > 0; --i)
        source.stops[i - 1].first = std::clamp(source.stops[i].first - 1e-6, 0., source.stops[i - 1].first);
    _sources[source.attributes["id"]] = source;
}

Gradients::Source Gradients::complete(const QString &id) const {
    const auto found = _sources.find(id);
    if (found == _sources.end())
        throw Unreadable{"no gradient \"" + id + "\" is defined before its use"};
    Source source = found->second;
    // The limit on steps ends a ring of links, such as two gradients that name each other.
    for (size_t steps = 0; !source.link.isEmpty() && steps < _sources.size(); ++steps) {
        const auto linked = _sources.find(source.link);
        if (linked == _sources.end())
            throw Unreadable{"there is no gradient \"" + source.link + '"'};
        // insert leaves present keys alone, so the nearer gradient wins.
        source.attributes.insert(linked->second.attributes.begin(), linked->second.attributes.end());
        if (source.stops.isEmpty())
            source.stops = linked->second.stops;
        source.link = linked->second.link;
    }
    return source;
}

QBrush Gradients::brush(const QString &id, const QRectF &box, double opacity) const {
    const Source source = complete(id);
    const auto value = [&](const QString &name, const QString &usual) {
        const auto found = source.attributes.find(name);
        return found == source.attributes.end() ? usual : found->second;
    };
    const auto length = [&](const QString &name, const QString &usual) {
        const QString text = value(name, usual).trimmed();
        return text.endsWith('%') ? readLength(text.chopped(1)) / 100 : readLength(text);
    };

    QGradient gradient;
    if (source.radial) {
        const QPointF center(length("cx", "50%"), length("cy", "50%"));
        const QPointF focus(length("fx", QString::number(center.x())), length("fy", QString::number(center.y())));
        gradient = QRadialGradient(center, length("r", "50%"), focus);
    } else {
        gradient = QLinearGradient(length("x1", "0"), length("y1", "0"), length("x2", "1"), length("y2", "0"));
    }
    const QString spread = value("spreadMethod", "pad");
    gradient.setSpread(spread == "reflect"  ? QGradient::ReflectSpread
                       : spread == "repeat" ? QGradient::RepeatSpread
                                            : QGradient::PadSpread);
    // Blends colour and alpha apart, as SVG does; Qt's default premultiplies.
    gradient.setInterpolationMode(QGradient::ComponentInterpolation);
    QGradientStops stops = source.stops;
    // The opacity multiplies that of the stops: 0.5 on a stop of 0.5 gives 0.25.
    for (auto &[offset, color] : stops)
        color.setAlphaF(float(color.alphaF() * opacity));
    gradient.setStops(stops);

    QBrush brush(gradient);
    // The gradient's own transform comes first, then the unit square is stretched over the box:
    // with 200 by 100 at (10, 20), the point (0.5, 0.5) lands on (110, 70).
    QTransform transform = readTransform(value("gradientTransform", {}));
    if (value("gradientUnits", {}) != "userSpaceOnUse")
        transform *= QTransform(box.width(), 0, 0, box.height(), box.x(), box.y());
    brush.setTransform(transform);
    return brush;
}
