/*
 * Looks up the text of each label, puts in the replacement if a placeholder is named, and hands it
 * to write, which passes over a field that is not there.
 */
#include "ui/fill.h"

#include "logic/texts/FontManager.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"

void fill(Node &clip, std::initializer_list<Label> labels) {
    for (const Label &label : labels) {
        const QString text = TranslationManager::getText(label.key);
        write(clip, label.part,
              label.placeholder.isEmpty() ? text : replaceFirst(text, label.placeholder, label.replacement));
    }
}

void write(Node &clip, const QByteArray &part, const QString &text) {
    Text *const field = descendant<Text>(clip, part);
    if (!field)
        return;
    FontManager::setFormatedText(field, text);
    // Wrapped text outgrows its field in height, a single line in width.
    field->wordWrap() ? reduceFontSizeIfHeightTooBig(*field) : reduceFontSizeIfWidthTooBig(*field);
}
