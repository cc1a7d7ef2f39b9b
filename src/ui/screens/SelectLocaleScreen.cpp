/*
 * Lists the supported languages and, on a tap, loads the texts of the chosen one, tells the owner
 * and redraws itself.
 */
#include "ui/screens/SelectLocaleScreen.h"

#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"

SelectLocaleScreen::SelectLocaleScreen(std::function<void(const QString &code)> onChosen)
    : _onChosen(std::move(onChosen)) {
    setTitle("LOCALE_HEADER");
    _list->show({.count = int(TranslationManager::SUPPORTED_LOCALE.size()),
                 .drawing = "LanguageListMiddle",
                 .fill = showLanguage,
                 .taps = {{"", [this](int entry) { choose(entry); }}}});
    addInPanel(_list);
}

void SelectLocaleScreen::showLanguage(Clip &row, int entry) {
    const QString &code = TranslationManager::SUPPORTED_LOCALE[entry];
    const bool isCurrent = code == TranslationManager::getCurrentLocale();
    write(row, "textfield", TranslationManager::LOCALE_NAMES.at(code));
    // Frame 2 marks the current language, which takes no tap. Both properties are set either way,
    // so a refresh can move the mark.
    row.gotoAndStop(isCurrent ? 2 : 1);
    setTappable(row, !isCurrent);
}

void SelectLocaleScreen::choose(int entry) {
    const QString &code = TranslationManager::SUPPORTED_LOCALE[entry];
    TranslationManager::importTextForLocale(code);
    _onChosen(code);
    // The title was written with the texts of the former language, and the rows still mark that
    // one.
    setTitle("LOCALE_HEADER");
    _list->refresh();
}
