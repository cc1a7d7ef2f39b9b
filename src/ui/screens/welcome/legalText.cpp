/*
 * Writes one sentence with two links in it and makes each a stretch of the same field that can be
 * tapped. The words of a link first replace its placeholder and are then searched for in the
 * finished text, to learn where to underline and where a tap counts.
 */
#include "ui/screens/welcome/legalText.h"

#include "logic/controller/SignInController.h"
#include "logic/Game.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/fill.h"

namespace {

struct Link {
    const char *key, *placeholder;
    void (SignInController::*open)();
};
constexpr Link LINKS[]{{"TERMS_OF_USE", "{terms_of_use}", &SignInController::showTermsOfUse},
                       {"PRIVACY_POLICY", "{privacy_policy}", &SignInController::showPrivacyPolicy}};

// A link stays on one line.
QString wordsOf(const Link &link) {
    // Insertion and search both use this form; with plain spaces in one of them, the search would
    // miss the words.
    return TranslationManager::getText(link.key).replace(' ', QChar::Nbsp);
}

} // namespace

void showLegalText(Text &field, std::function<bool()> mayOpen) {
    QString text = TranslationManager::getText("YOU_AGREE_PRIVACY_POLICY");
    for (const Link &link : LINKS)
        text = replaceFirst(text, link.placeholder, wordsOf(link));
    write(*field.parent(), field.name, text);
    TextFormat format = field.format();
    format.underline = true;
    format.color = "#116785";
    for (const Link &link : LINKS) {
        const QString words = wordsOf(link);
        const int from = int(field.text().indexOf(words)), to = from + int(words.size());
        field.setFormat(format, from, to);
        field.on(Event::CLICK, [=, &field](const Event &touch) {
            const auto at = field.characterAt(field.toStage().inverted().map(touch.stagePosition));
            // mayOpen() comes last, so it is asked only for a tap on this link.
            if (at && *at >= from && *at <= to && mayOpen())
                (*Game::instance().signInController.*link.open)();
        });
    }
}
