/*
 * Gathers the characters of a text element, nested ones included, and cuts them into lines where a
 * child element starts at another height.
 */
#include "platform/clips/svg/TextLines.h"

#include "platform/clips/svg/ShapePath.h"

TextLines TextLines::read(QXmlStreamReader &xml) {
    TextLines text;
    double y = text.baseline = readLength(xml.attributes(), "y");
    QString line;
    // The reader already stands on the start tag, hence a depth of 1; the matching end tag brings
    // it to 0. Broken XML ends the loop through `atEnd`.
    for (int depth = 1; depth > 0 && !xml.atEnd();) {
        xml.readNext();
        if (xml.isCharacters()) {
            line += xml.text();
        } else if (xml.isEndElement()) {
            --depth;
        } else if (xml.isStartElement()) {
            ++depth;
            // Without a `y` the current height is kept, so a `dy` of 12 at height 10 leads to 22.
            const double next = readLength(xml.attributes(), "y", y) + readLength(xml.attributes(), "dy");
            if (line.trimmed().isEmpty()) {
                text.baseline = next;
            } else if (next != y) {
                text.lines << std::exchange(line, {}).simplified();
                text.distance = next - y;
            }
            y = next;
        }
    }
    // No further element cuts off the last line, so it is added here, even when empty.
    text.lines << line.simplified();
    return text;
}
