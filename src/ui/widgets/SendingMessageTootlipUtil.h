#pragma once
#include "platform/display/Node.h"

// Plates, 605 x 160, that tell how the sending of something goes. Whoever shows one places it and takes it away.
namespace SendingMessageTootlipUtil {

NodePtr createSendingMessage(const QString &key = "CHAT_SENDING_MESSAGE");
NodePtr createSuccessMessage(const QString &key = "CHAT_SENDING_MESSAGE_SUCCESS");
NodePtr createErrorMessage(const QString &key = "CHAT_SENDING_MESSAGE_ERROR");

// In an empty part of a clip, in place of the one before: its middle lies where the part is.
void show(Node &place, const NodePtr &plate);

} // namespace SendingMessageTootlipUtil
