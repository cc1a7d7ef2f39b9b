/*
 * Cuts a text at the letter limit or at the break that ends the last allowed line, whichever comes
 * first, and adds an ellipsis only if something is left out.
 */
#include "platform/data/shortened.h"

QString shortened(const QString &text, qsizetype letters, int lines) {
    const auto endsLine = [&lines](QChar letter) {
        const bool isBreak = letter == '\n' || letter == QChar::LineSeparator || letter == QChar::ParagraphSeparator;
        return isBreak && --lines == 0;
    };
    const auto limit = text.begin() + std::min(text.size(), letters);
    auto end = std::find_if(text.begin(), limit, endsLine);
    if (end == text.end())
        return text;
    // A character such as an emoji takes two QChars; the cut must not leave its first half behind.
    if (end != text.begin() && std::prev(end)->isHighSurrogate())
        --end;
    return text.first(end - text.begin()) + u'…';
}
