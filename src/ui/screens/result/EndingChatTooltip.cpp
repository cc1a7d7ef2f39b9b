/*
 * Measures the text first and draws the plate last, though the plate is added first so that it
 * lies beneath. A text wider than 580 wraps and sets the height; a shorter one narrows the field.
 */
#include "ui/screens/result/EndingChatTooltip.h"

#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/onTap.h"
#include "ui/widgets/textField.h"

EndingChatTooltip::EndingChatTooltip(const QString &text) {
    constexpr double MAX_TEXT_WIDTH = 580, TEXT_HEIGHT = 37, CORNER = 10;
    setTappable(*this, false);
    const auto plate = addNew<Shape>();
    const auto field = textField({.font = "Sansation Regular", .size = 22, .color = "#4E2C1D"},
                                 {36, 11, MAX_TEXT_WIDTH, TEXT_HEIGHT}, text);
    add(field);
    if (field->textWidth() > MAX_TEXT_WIDTH) {
        field->setWordWrap(true);
        field->setHeight(field->textHeight() + 10);
    } else {
        field->setWidth(field->textWidth() + 5);
    }
    // A text 300 wide makes a field of 305, and so a plate of 36 + 305 + 10 = 351 by 57.
    plate->draw(rectangle({0, 0, field->x + field->width() + 10, field->height() + 20}, CORNER), QColor("#EEF486"),
                QPen(QColor("#C3C868"), 3));
}
