/*
 * Finds the words that a rival writes in a chat. answer(), remark() and reminder() each turn the
 * situation into the name of an occasion, and line() picks one of the rival's texts for it and
 * fills in the gaps. Nothing is sent or kept here: the contact's own messages tell what has been
 * said before.
 */
#include "game/RivalTalk.h"

#include "catalogue/Dice.h"
#include "game/Score.h"

#include <QRegularExpression>
#include <ranges>

namespace backend {

namespace {

// The order decides: "Thanks, and you?" is thanks, not a question.
QString occasionOf(const QString &text) {
    static const QRegularExpression thanks(
        "\\b(thank|thx|danke|merci|gracias|grazie|obrigad|bedankt|teşekkür|спасибо)|ありがとう|谢谢|謝謝|감사",
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::UseUnicodePropertiesOption);
    // Two letters in a row, or a single sign of the scripts below, make a word: "ok" gets a reply,
    // ":D" a smiley.
    static const QRegularExpression words("\\p{L}{2}|[\\p{Han}\\p{Hiragana}\\p{Katakana}\\p{Hangul}\\d]");
    if (thanks.match(text).hasMatch())
        return "thanks";
    if (text.contains('?') || text.contains(u'？'))
        return "question";
    return words.match(text).hasMatch() ? "reply" : "smiley";
}

} // namespace

double RivalTalk::pauseBefore(const Message &answered) const {
    // With a pace of 60 and a message of 20 characters this is 2 + 6 + 1 = 9 seconds.
    return 2 + _rival.pace * 0.1 + double(answered.text.size()) * 0.05;
}

QString RivalTalk::answer(const Contact &contact, const Quiz *played) const {
    const bool isFirst =
        std::ranges::none_of(contact.messages, [this](const Message &message) { return message.from == _rival.id; });
    // Needs at least one message, as back() has no meaning in an empty list.
    return line(isFirst ? "hello" : occasionOf(contact.messages.back().text), contact, played);
}

QString RivalTalk::remark(const Contact &contact, const Quiz &played) const {
    constexpr double CLOSE = 0.15; // of the better score
    const ScoreFormula formula = _catalogue.scoreFormula();
    const int first = Score(played, played.first, formula).points,
              second = Score(played, played.second, formula).points;
    const int own = played.createdBy == _rival.id ? first : second, other = first + second - own;
    // With 800 to 700 points the gap of 100 is below 120, so the occasion is "wonBarely" or
    // "lostBarely". A tie has no such ending.
    const QString margin = std::abs(own - other) < CLOSE * std::max(own, other) ? "Barely" : "";
    return line(own == other ? "tie" : (own > other ? "won" : "lost") + margin, contact, &played);
}

QString RivalTalk::reminder(const Contact &contact) const {
    return line("waiting", contact, nullptr);
}

QString RivalTalk::line(const QString &occasion, const Contact &contact, const Quiz *played) const {
    constexpr int REMEMBERED = 12; // messages
    QStringList lines = _rival.lines.texts(occasion);
    shuffle(lines);
    // A line that speaks of a quiz needs one; the others come first while they are new here.
    QString chosen;
    for (const QString &line : lines) {
        if (line.contains('{') && !played)
            continue;
        const auto recent = contact.messages | std::views::reverse | std::views::take(REMEMBERED);
        // Only the beginnings are compared, since a gap further on has been filled in the message
        // that was sent. If no line is new, the first usable one is repeated.
        const bool isNew = std::ranges::none_of(
            recent, [&](const Message &message) { return message.text.left(12) == line.left(12); });
        if (isNew || chosen.isEmpty())
            chosen = line;
        if (isNew)
            break;
    }
    if (played) {
        // The quiz must have a question, and its film and playlist must be in the catalogue, as
        // neither lookup is checked.
        const Question &question = played->questions.front();
        chosen.replace("{title}", _catalogue.film(question.films[question.answerIndex])->title);
        chosen.replace("{playlist}", _catalogue.playlist(played->playlist)->name);
    }
    return chosen;
}

} // namespace backend
