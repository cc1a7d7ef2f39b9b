/*
 * Turns the attributes and `style` rules of an SVG element into a Style, and a Style into a pen.
 * `within` copies the surrounding style and passes each name and value to `set`, which finds the
 * setter in a table. A name without a setter is ignored, while an unknown keyword throws
 * Unreadable. Fill and stroke stay text here, so a bad colour is only noticed once `readColor`
 * gets it.
 */
#include "platform/clips/svg/Style.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Unreadable.h"

#include <QHash>

namespace {

// The match is exact, so "Round" is as unknown as "foo".
template <class T> T oneOf(const QHash<QString, T> &choices, const QString &value) {
    const auto found = choices.find(value);
    if (found == choices.end())
        throw Unreadable{"the value \"" + value + "\" is unknown"};
    return *found;
}

// An empty list means a solid line, which is also the result when all dashes are zero or negative.
// Qt takes dashes and gaps in pairs, so an odd list is doubled: "5 3 2" becomes 5 3 2 5 3 2, where
// dash and gap swap roles in the second half.
QList<double> readDashes(const QString &text) {
    if (text == "none")
        return {};
    QList<double> dashes;
    double sum = 0;
    for (const double dash : readNumbers(text)) {
        dashes.push_back(std::max(0., dash));
        sum += dashes.back();
    }
    return sum > 0 ? dashes.size() % 2 == 0 ? dashes : dashes + dashes : QList<double>();
}

using Setter = void (*)(Style &, const QString &);
// The lambdas capture nothing, which lets them convert to plain function pointers; a name that is
// missing then looks up as null.
const QHash<QString, Setter> SETTERS = {
    {"fill", [](Style &s, const QString &v) { s.fill = v; }},
    {"fill-opacity", [](Style &s, const QString &v) { s.fillOpacity = readShare(v); }},
    {"fill-rule",
     [](Style &s, const QString &v) {
         s.fillRule = oneOf<Qt::FillRule>({{"nonzero", Qt::WindingFill}, {"evenodd", Qt::OddEvenFill}}, v);
     }},
    {"stroke", [](Style &s, const QString &v) { s.stroke = v; }},
    {"stroke-opacity", [](Style &s, const QString &v) { s.strokeOpacity = readShare(v); }},
    {"stroke-width", [](Style &s, const QString &v) { s.strokeWidth = readLength(v); }},
    {"stroke-miterlimit", [](Style &s, const QString &v) { s.miterLimit = readLength(v); }},
    {"stroke-dasharray", [](Style &s, const QString &v) { s.dashes = readDashes(v); }},
    {"stroke-dashoffset", [](Style &s, const QString &v) { s.dashOffset = readLength(v); }},
    {"stroke-linecap",
     [](Style &s, const QString &v) {
         s.lineCap =
             oneOf<Qt::PenCapStyle>({{"butt", Qt::FlatCap}, {"round", Qt::RoundCap}, {"square", Qt::SquareCap}}, v);
     }},
    {"stroke-linejoin",
     [](Style &s, const QString &v) {
         s.lineJoin = oneOf<Qt::PenJoinStyle>(
             {{"miter", Qt::SvgMiterJoin}, {"round", Qt::RoundJoin}, {"bevel", Qt::BevelJoin}}, v);
     }},
    {"font-family",
     [](Style &s, const QString &v) { s.fontFamily = v.section(',', 0, 0).remove('\'').remove('"').trimmed(); }},
    {"font-size", [](Style &s, const QString &v) { s.fontSize = readLength(v); }},
    {"font-weight", [](Style &s, const QString &v) { s.bold = v == "bold" || v.toInt() >= 600; }},
    {"letter-spacing", [](Style &s, const QString &v) { s.letterSpacing = v == "normal" ? 0 : readLength(v); }},
    {"text-decoration", [](Style &s, const QString &v) { s.underline = v.contains("underline"); }},
    {"text-anchor", [](Style &s, const QString &v) { s.textAnchor = v; }},
    {"opacity", [](Style &s, const QString &v) { s.opacity = readShare(v); }},
    {"display", [](Style &s, const QString &v) { s.displayed = v != "none"; }},
};

} // namespace

// "inherit" needs no work for properties that are handed on, because `within` has already copied
// the outer value.
void Style::set(QStringView name, const QString &value) {
    if (const Setter setter = SETTERS.value(name.toString()); setter && value != "inherit")
        setter(*this, value);
}

Style Style::within(const QXmlStreamAttributes &attributes) const {
    Style style = *this;
    // The copy brought these along from the outer element, so they go back to their defaults
    // before the element's own values are read.
    style.opacity = 1;
    style.displayed = true;
    for (const auto &attribute : attributes)
        if (attribute.namespaceUri().isEmpty())
            style.set(attribute.name(), attribute.value().trimmed().toString());
    // Runs after the attributes so that its values overwrite theirs; among the rules themselves
    // the last one wins. A piece without a colon or without a name, such as the empty one after a
    // final semicolon, is skipped.
    for (const QStringView rule : attributes.value("style").split(u';')) // counts more than attributes
        if (const qsizetype colon = rule.indexOf(':'); colon > 0)
            style.set(rule.left(colon).trimmed(), rule.mid(colon + 1).trimmed().toString());
    return style;
}

QPen Style::pen(const QBrush &brush) const {
    // Qt would draw a pen of width 0 as a hairline, and the dashes below are divided by the width.
    if (brush.style() == Qt::NoBrush || strokeWidth <= 0)
        return Qt::NoPen;
    QPen pen(brush, strokeWidth, Qt::SolidLine, lineCap, lineJoin);
    pen.setMiterLimit(miterLimit);
    if (!dashes.isEmpty()) {
        // With a width of 2, dashes of 6 and 2 become 3 and 1, and an offset of 4 becomes 2.
        QList<double> pattern; // counted in widths of the line
        for (const double dash : dashes)
            pattern.push_back(std::max(dash / strokeWidth, 0.001)); // Qt draws no dots of no length
        pen.setDashPattern(pattern);
        pen.setDashOffset(dashOffset / strokeWidth);
    }
    return pen;
}

QColor readColor(const QString &text, double opacity) {
    QColor color(text);
    // Only #rgb and #rrggbb pass. SVG puts the opacity last in #rrggbbaa, but Qt would read the
    // same digits as #aarrggbb.
    const bool hasOpacity = text.startsWith('#') && text.size() != 4 && text.size() != 7; // Qt has another order
    if (!color.isValid() || hasOpacity)
        throw Unreadable{"no colour: \"" + text + '"'};
    // Multiplied rather than set, so that "transparent" stays at 0.
    color.setAlphaF(float(color.alphaF() * opacity));
    return color;
}

double readShare(QStringView text) {
    const QStringView share = text.trimmed();
    const bool percent = share.endsWith('%');
    // "30%" gives 30 / 100 = 0.3, and "150%" is cut to 1.
    return std::clamp(readLength(percent ? share.chopped(1) : share) / (percent ? 100 : 1), 0., 1.);
}
