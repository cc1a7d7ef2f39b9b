#include "ui/widgets/SendingMessageTootlipUtil.h"

#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/widgets/textField.h"

namespace {

NodePtr plate(QColor fill, QColor line, QColor letters, const QString &key) {
    auto message = std::make_shared<Node>();
    message->addNew<Shape>()->draw(rectangle({0, 0, 605, 160}, 10), fill, QPen(line, 3));
    const auto text = textField({.font = "Sansation Bold", .size = 25, .color = letters, .alignment = Qt::AlignHCenter},
                                {10, 39, 585, 82}, TranslationManager::getText(key));
    text->setWordWrap(true);
    reduceFontSizeIfHeightTooBig(*text);
    verticalCenterTextfield(*text);
    message->add(text);
    return message;
}

} // namespace

NodePtr SendingMessageTootlipUtil::createSendingMessage(const QString &key) {
    return plate("#D5D97B", "#9B9E5A", "#4E2C1D", key);
}
NodePtr SendingMessageTootlipUtil::createSuccessMessage(const QString &key) {
    return plate("#9CC114", "#55690D", Qt::white, key);
}
// White, as the letters of the other plates can't be read on this red.
NodePtr SendingMessageTootlipUtil::createErrorMessage(const QString &key) {
    return plate("#9D1533", "#560C1C", Qt::white, key);
}

void SendingMessageTootlipUtil::show(Node &place, const NodePtr &plate) {
    place.removeChildren();
    plate->x = -plate->width() / 2;
    plate->y = -plate->height() / 2;
    place.add(plate);
}
