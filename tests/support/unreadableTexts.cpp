#include "support/unreadableTexts.h"

#include "platform/text/Fonts.h"
#include "platform/text/Text.h"

#include <QFontMetricsF>
#include <QRegularExpression>

namespace {

// Why the text of this field could not be read, if so.
QString faultOf(const Text &field) {
    constexpr double SMALLEST_LETTERS = 17, TOLERANCE = 1;
    static const QRegularExpression PLACEHOLDER("\\{/?\\w+\\}"), KEY("^[A-Z0-9]+(_[A-Z0-9]+)+$"), SPACE("[\\s/-]"),
        EAST_ASIAN("[\\x{2E80}-\\x{FFEF}]");
    const QString &text = field.text();
    if (text.contains(PLACEHOLDER) || text.contains(KEY))
        return "is not what a player should see";
    if (field.format().size < SMALLEST_LETTERS)
        return "has very small letters";
    if (!field.wordWrap())
        return field.textWidth() > field.width() + TOLERANCE ? "is too wide" : "";
    if (field.textHeight() > field.height() + TOLERANCE)
        return "has too many lines";
    const QFontMetricsF metrics(Fonts::font(field.format()));
    for (const QString &word : text.split(SPACE))
        if (!word.contains(EAST_ASIAN) && metrics.horizontalAdvance(word) > field.width() + TOLERANCE)
            return "breaks within a word";
    return {};
}

} // namespace

std::string unreadableTexts(const Node &node) {
    if (!node.isShown())
        return {};
    std::string faults;
    if (const auto *const text = dynamic_cast<const Text *>(&node); text && !text->text().isEmpty())
        if (const QString fault = faultOf(*text); !fault.isEmpty())
            faults = '"' + text->text().toStdString() + "\" " + fault.toStdString() + '\n';
    for (const NodePtr &child : node.children())
        faults += unreadableTexts(*child);
    return faults;
}
