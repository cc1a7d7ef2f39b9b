/*
 * Builds a text field from code: its place and size first, then the format, and the text last
 * through FontManager.
 */
#include "ui/widgets/textField.h"

#include "logic/texts/FontManager.h"

std::shared_ptr<Text> textField(const TextFormat &format, QRectF place, const QString &text) {
    auto field = std::make_shared<Text>();
    field->x = place.x();
    field->y = place.y();
    field->setSize(place.size());
    field->setDefaultFormat(format);
    FontManager::setFormatedText(field.get(), text);
    return field;
}
