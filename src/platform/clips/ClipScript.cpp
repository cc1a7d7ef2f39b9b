/*
 * Turns the script text of a clip into a map from frame numbers to the actions due there.
 * readClipScript cuts the text at semicolons and each item into frames and actions; readAction
 * checks one action against WORDS. Whatever doesn't fit throws Unreadable, so a script is read
 * whole or not at all.
 */
#include "platform/clips/ClipScript.h"

#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/Style.h"
#include "platform/clips/svg/Unreadable.h"

namespace {

using Word = ClipAction::Word;
const std::map<QString, Word> WORDS = {
    {"send", Word::Send},     {"bubble", Word::Bubble}, {"show", Word::Show}, {"hide", Word::Hide},
    {"colour", Word::Colour}, {"play", Word::Play},     {"halt", Word::Halt}, {"goto", Word::GoTo},
    {"stand", Word::Stand},   {"set", Word::Set},       {"jump", Word::Jump},
};

ClipAction readAction(const QString &text) {
    const QStringList words = text.split(' ');
    const auto word = WORDS.find(words.first());
    if (word == WORDS.end())
        throw Unreadable{"no action of a script: \"" + text + '"'};
    // The count includes the word itself: "colour body #FFFFFF" has 3, "jump" stands alone, the
    // rest take one name.
    const int count = word->second == Word::Colour ? 3 : word->second == Word::Jump ? 1 : 2;
    if (words.size() != count)
        throw Unreadable{"an action of a script has too few or too many words: \"" + text + '"'};
    return {word->second, words.value(1).toUtf8(), count > 2 ? readColor(words[2]) : QColor()};
}

} // namespace

ClipScript readClipScript(QStringView text) {
    ClipScript script;
    for (const QStringView item : text.split(u';')) {
        const QString line = item.toString().simplified();
        if (line.isEmpty())
            continue;
        // The frames come first, then the actions, all parted by commas.
        const auto isFirstLetter = [](QChar c) { return !c.isDigit() && c != ',' && c != ' '; };
        // Only the first character that can't belong to the frames parts the two, so names may
        // hold digits. An item without actions leaves one empty action, which readAction refuses.
        const auto begin = std::find_if(line.begin(), line.end(), isFirstLetter);
        std::vector<ClipAction> actions;
        for (const QString &action : QString(begin, line.end() - begin).split(','))
            actions.push_back(readAction(action.trimmed()));
        const auto frames = readNumbers(QString(line.begin(), begin - line.begin()));
        if (frames.empty())
            throw Unreadable{"an action of a script has no frame: \"" + line + '"'};
        for (const double frame : frames) {
            // Appending keeps earlier actions when several items name the same frame, in the order
            // of the text.
            auto &all = script[int(frame)];
            all.insert(all.end(), actions.begin(), actions.end());
        }
    }
    return script;
}
