/*
 * Keeps hints apart from real entries in a text field: showEntry() marks a hint through
 * removeTextOnFocus, and entryOf() reads the same flag, so a hint is not taken for the player's
 * own words.
 */
#include "ui/screens/welcome/entries.h"

#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "util/TextUtil.h"

void showEntry(ZefTextField &field, const QString &known, const QString &hintKey) {
    field.removeTextOnFocus = known.isEmpty();
    write(field, "text", known.isEmpty() ? TranslationManager::getText(hintKey) : known);
    known.isEmpty() ? field.input().setColor("#66757D") : field.setNormalTextColor();
}

QString entryOf(const ZefTextField &field) {
    return field.removeTextOnFocus ? QString() : field.input().text();
}

void prepareEmailEntry(ZefTextField &field) {
    EntryField &input = field.input();
    input.setHints(Qt::ImhEmailCharactersOnly);
    // Without forced lower case the field gets the keyboard hint alone.
    if (!TextUtil::canForceLowerCase())
        return;
    input.rules.setCharacters(TextUtil::EMAIL_CHARACTERS);
    input.rules.lowerCase = true;
}
