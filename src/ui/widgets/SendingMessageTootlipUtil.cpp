/*
 * Makes message plates from one clip, whose labelled frame gives the look and whose text comes
 * from a key, and puts a plate into a place on the stage.
 */
#include "ui/widgets/SendingMessageTootlipUtil.h"

#include "clips/Clips.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"

namespace {

NodePtr plate(const char *look, const QString &key) {
    const auto ticket = Clips::make("MessageTicket");
    ticket->gotoAndStop(look);
    fill(*ticket, {{"textfield", key}});
    verticalCenterTextfield(*ticket->child<Text>("textfield"));
    return ticket;
}

} // namespace

NodePtr SendingMessageTootlipUtil::createSendingMessage(const QString &key) {
    return plate("sending", key);
}
NodePtr SendingMessageTootlipUtil::createSuccessMessage(const QString &key) {
    return plate("success", key);
}
NodePtr SendingMessageTootlipUtil::createErrorMessage(const QString &key) {
    return plate("error", key);
}

void SendingMessageTootlipUtil::show(Node &place, const NodePtr &plate) {
    place.removeChildren();
    // Moving the plate back by half its size puts its middle on the origin of the place: a width
    // of 605 gives x = -302.5.
    plate->x = -plate->width() / 2;
    plate->y = -plate->height() / 2;
    place.add(plate);
}
