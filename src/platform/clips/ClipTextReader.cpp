/*
 * Turns a text element of a drawing into a field of text and the place of its upper left corner.
 * SVG puts a text by its baseline and anchor, so readClipText first reads the lines and the
 * format, then finds the size of the field, and only then works back from these to the corner. A
 * Text of its own does the measuring.
 */
#include "platform/clips/ClipTextReader.h"

#include "platform/clips/namespaces.h"
#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/ShapePath.h"
#include "platform/clips/svg/TextLines.h"
#include "platform/text/Text.h"

namespace {

TextFormat formatOf(const Style &style) {
    const bool middle = style.textAnchor == "middle", end = style.textAnchor == "end";
    return {.font = style.fontFamily,
            .size = style.fontSize,
            .color = readColor(style.fill, style.fillOpacity),
            .bold = style.bold,
            .underline = style.underline,
            .alignment = middle ? Qt::AlignHCenter
                         : end  ? Qt::AlignRight
                                : Qt::AlignLeft,
            .letterSpacing = style.letterSpacing};
}

// From the left edge of a field to the x of its <text>.
double anchorIn(const ClipText &text) {
    return text.format.alignment == Qt::AlignHCenter ? text.size.width() / 2
           : text.format.alignment == Qt::AlignRight ? text.size.width()
                                                     : 0;
}

} // namespace

PlacedText readClipText(QXmlStreamReader &xml, const Style &style) {
    // Taken first, since the reader gives attributes only while it stands on the start of their
    // element.
    const auto attributes = xml.attributes();
    const TextLines lines = TextLines::read(xml);
    ClipText text;
    text.format = formatOf(style);
    text.wordWrap = attributes.value(CLIP, "wrap") == u"1";
    text.text = lines.lines.join(text.wordWrap ? ' ' : '\n');
    if (const QString shadow = attributes.value(CLIP, "shadow").toString().simplified(); !shadow.isEmpty()) {
        text.shadowDistance = readLength(shadow.section(' ', 0, 0));
        text.shadowColor = readColor(shadow.section(' ', 1, 1));
        if (const QString rim = shadow.section(' ', 2); !rim.isEmpty())
            text.shadowRim = readLength(rim);
    }

    Text measured;
    measured.setDefaultFormat(text.format);
    measured.setText("X");
    if (lines.distance > 0)
        text.format.leading = lines.distance - measured.textHeight();
    const auto size = readNumbers(attributes.value(CLIP, "size"));
    if (size.size() == 2) {
        text.size = {size[0], size[1]};
    } else {
        // The leading has just changed, so the format is set anew before measuring.
        measured.setDefaultFormat(text.format);
        measured.setText(text.text);
        text.size = {measured.textWidth(), measured.textHeight()};
    }
    // Needs the final size: a centred field 80 wide at x 100 begins at 60.
    const QPointF place(readLength(attributes, "x") - anchorIn(text), lines.baseline - measured.baseline());
    return {std::move(text), place};
}
