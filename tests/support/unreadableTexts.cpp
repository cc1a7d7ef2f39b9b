/*
 * Walks a tree of display nodes and gathers a line for what a player could not read. For a shown
 * node, unreadableTexts first compares the texts that are its direct children, then judges the
 * node itself if it is a text, and then goes on to its children. A hidden node ends the walk for
 * its whole branch.
 */
#include "support/unreadableTexts.h"

#include "platform/text/Fonts.h"
#include "platform/text/Text.h"

#include <QFontMetricsF>
#include <QRegularExpression>

namespace {

// Why the text of this field could not be read, if so.
QString faultOf(const Text &field) {
    constexpr double SMALLEST_LETTERS = 17, TOLERANCE = 1;
    // A key needs an underscore between capitals or digits, so "OK" passes and "SOME_KEY" does
    // not.
    static const QRegularExpression PLACEHOLDER("\\{/?\\w+\\}"), KEY("^[A-Z0-9]+(_[A-Z0-9]+)+$"), SPACE("[\\s/-]"),
        EAST_ASIAN("[\\x{2E80}-\\x{FFEF}]");
    const QString &text = field.text();
    if (text.contains(PLACEHOLDER) || text.contains(KEY))
        return "is not what a player should see";
    if (field.format().size < SMALLEST_LETTERS)
        return "has very small letters";
    // A field without word wrap is judged by its width alone; the checks below are for wrapped
    // texts.
    if (!field.wordWrap())
        return field.textWidth() > field.width() + TOLERANCE ? "is too wide" : "";
    if (field.textHeight() > field.height() + TOLERANCE)
        return "has too many lines";
    const QFontMetricsF metrics(Fonts::font(field.format()));
    // Words with East Asian letters are left out, since such scripts may break a line between
    // letters.
    for (const QString &word : text.split(SPACE))
        if (!word.contains(EAST_ASIAN) && metrics.horizontalAdvance(word) > field.width() + TOLERANCE)
            return "breaks within a word";
    return {};
}

// Where its letters stand in their clip, without the air above and below them.
QRectF lettersOf(const Text &field) {
    QRectF letters;
    // A letter without a box adds an empty rectangle, which leaves the union as it was.
    for (int i = 0; i < field.text().size(); ++i)
        letters |= field.characterBox(i).value_or(QRectF());
    // At size 20 this takes 6 from the top and 6 from the bottom, so that close lines do not count
    // as touching.
    const double air = field.format().size * 0.3;
    return letters.adjusted(0, air, 0, -air).translated(field.x, field.y);
}

// Texts of one clip that run into each other. The same words may lie there twice, as their own edge.
std::string collisionsIn(const Node &clip) {
    std::vector<const Text *> texts;
    for (const NodePtr &child : clip.children())
        if (const auto *const text = dynamic_cast<const Text *>(child.get());
            text && text->isShown() && !text->text().trimmed().isEmpty())
            texts.push_back(text);
    std::string collisions;
    // With j below i, each pair is compared once and no text with itself.
    for (size_t i = 0; i < texts.size(); ++i)
        for (size_t j = 0; j < i; ++j)
            if (texts[i]->text() != texts[j]->text() && lettersOf(*texts[i]).intersects(lettersOf(*texts[j])))
                collisions +=
                    '"' + texts[j]->text().toStdString() + "\" touches \"" + texts[i]->text().toStdString() + "\"\n";
    return collisions;
}

} // namespace

std::string unreadableTexts(const Node &node) {
    if (!node.isShown())
        return {};
    std::string faults = collisionsIn(node);
    if (const auto *const text = dynamic_cast<const Text *>(&node); text && !text->text().isEmpty())
        if (const QString fault = faultOf(*text); !fault.isEmpty())
            faults = '"' + text->text().toStdString() + "\" " + fault.toStdString() + '\n';
    for (const NodePtr &child : node.children())
        faults += unreadableTexts(*child);
    return faults;
}
