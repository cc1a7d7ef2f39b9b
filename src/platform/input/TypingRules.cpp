/*
 * Cleans an edit after it has happened: comparing the text with its former state isolates what was
 * typed, and only that part is filtered, shortened and lowercased.
 */
#include "platform/input/TypingRules.h"

#include "platform/text/wholeCharacters.h"

void TypingRules::setCharacters(const QString &characters) {
    QString set = characters;
    set.replace('[', "\\[").replace(']', "\\]");
    const bool listsRefused = set.startsWith('^');
    // Matches what gets removed: "a-z" becomes "[^a-z]", and "^ ," becomes "[\r\n ,]".
    _refused.setPattern(set.isEmpty() ? "[\r\n]" : listsRefused ? "[\r\n" + set.mid(1) + ']' : "[^" + set + ']');
}

void TypingRules::apply(const QString &former, QString &text, int &caret) const {
    // What stands behind the caret was there before, also where it begins like what was typed.
    const qsizetype kept =
        std::clamp<qsizetype>(former.size() - (text.size() - caret), 0, std::min<qsizetype>(caret, former.size()));
    // With "abc" turned into "aabc" and the caret at 2, kept is 1, so the second "a" counts as
    // typed.
    const auto limit = text.begin() + kept;
    const int from = int(std::mismatch(text.begin(), limit, former.begin()).first - text.begin());
    QString typed = text.mid(from, caret - from).remove(_refused);
    const qsizetype others = text.size() - (caret - from);
    // A former text beyond the limit isn't cut down to it: typing may still replace as much as it
    // removed.
    if (maxLength > 0)
        typed.truncate(std::max<qsizetype>(0, std::max<qsizetype>(maxLength, former.size()) - others));
    typed = wholeCharacters(typed);
    if (lowerCase)
        typed = typed.toLower();
    text.replace(from, caret - from, typed);
    caret = from + int(typed.size());
}
