/*
 * Writes names into a text field somewhere beneath a clip and shortens what does not fit. Without
 * such a field the calls do nothing.
 */
#include "ui/writeName.h"

#include "logic/records/Friend.h"
#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"

void writeName(Node &clip, const QByteArray &part, const Friend &person) {
    Text *const field = descendant<Text>(clip, part);
    if (!field)
        return;
    // The width is known only once a name is written, so each is tried in the field itself. The
    // playing name comes last and is the one that gets cut.
    for (const QString &name : {person.getFullName(), person.getPlayingName()}) {
        FontManager::setFormatedText(field, name);
        if (field->textWidth() <= field->width())
            return;
    }
    cutTextAndAddSuspensionPointsIfWidthTooBig(*field);
}

void writeName(Node &clip, const QByteArray &part, const QString &name, int maxSteps) {
    Text *const field = descendant<Text>(clip, part);
    if (!field)
        return;
    FontManager::setFormatedName(field, name);
    // Wrapped text grows in height, so its width says nothing about whether it fits.
    if (field->wordWrap())
        return reduceFontSizeIfHeightTooBig(*field);
    reduceFontSizeIfWidthTooBig(*field, maxSteps);
    cutTextAndAddSuspensionPointsIfWidthTooBig(*field);
}

void writeCredit(Node &clip, const QByteArray &part, const QString &labelKey, const QString &name) {
    writeName(clip, part, name.isEmpty() ? QString() : TranslationManager::getLabelledText(labelKey, name));
}
