#include "ui/widgets/SendingMessageTootlipUtil.h"

#include "clips/Clips.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/lineUp.h"
#include "ui/widgets/textField.h"

namespace {

// Their letters are dark on the light grounds and white on the red one, so that they can be read.
NodePtr plate(QColor fill, QColor line, QColor letters, const char *mark, const QString &key) {
    constexpr double WIDTH = 605, HEIGHT = 160, RADIUS = 18, EDGE = 6, SHADOW = 5;
    constexpr double MARK_WIDTH = 60, GAP = 20, TEXT_WIDTH = 460, TEXT_HEIGHT = 116;
    auto message = std::make_shared<Node>();
    const auto ground = message->addNew<Shape>();
    ground->draw(rectangle({0, SHADOW, WIDTH, HEIGHT - SHADOW}, RADIUS), QColor(18, 3, 11, 82));
    ground->draw(rectangle({0, 0, WIDTH, HEIGHT - SHADOW}, RADIUS), line);
    ground->draw(rectangle({2, 2, WIDTH - 4, HEIGHT - SHADOW - EDGE - 2}, RADIUS - 2), fill);

    const double middle = (HEIGHT - SHADOW - EDGE) / 2;
    const auto sign = Clips::make("AnswerMark");
    sign->gotoAndStop(mark);
    sign->scaleX = sign->scaleY = MARK_WIDTH / sign->canvas().width();
    sign->y = middle - MARK_WIDTH / 2;
    const auto text = textField({.font = "Sansation Bold", .size = 32, .color = letters, .alignment = Qt::AlignHCenter},
                                {0, middle - TEXT_HEIGHT / 2, TEXT_WIDTH, TEXT_HEIGHT}, TranslationManager::getText(key));
    text->setWordWrap(true);
    reduceFontSizeIfHeightTooBig(*text);
    verticalCenterTextfield(*text);
    lineUp({sign.get(), text.get()}, GAP, WIDTH / 2);
    message->add(sign);
    message->add(text);
    return message;
}

} // namespace

NodePtr SendingMessageTootlipUtil::createSendingMessage(const QString &key) {
    return plate("#D5D97B", "#9B9E5A", "#4E2C1D", "waiting", key);
}
NodePtr SendingMessageTootlipUtil::createSuccessMessage(const QString &key) {
    return plate("#9CC114", "#55690D", "#1D2B00", "right", key);
}
NodePtr SendingMessageTootlipUtil::createErrorMessage(const QString &key) {
    return plate("#9D1533", "#560C1C", Qt::white, "wrong", key);
}

void SendingMessageTootlipUtil::show(Node &place, const NodePtr &plate) {
    place.removeChildren();
    plate->x = -plate->width() / 2;
    plate->y = -plate->height() / 2;
    place.add(plate);
}
