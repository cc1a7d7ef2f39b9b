#include "ui/writeName.h"

#include "logic/records/Friend.h"
#include "logic/texts/FontManager.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"

void writeName(Node &clip, const QByteArray &part, const Friend &person) {
    Text *const field = descendant<Text>(clip, part);
    if (!field)
        return;
    for (const QString &name : {person.getFullName(), person.getPlayingName()}) {
        FontManager::setFormatedText(field, name);
        if (field->textWidth() <= field->width())
            return;
    }
    cutTextAndAddSuspensionPointsIfWidthTooBig(*field);
}
