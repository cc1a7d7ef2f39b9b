#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

// Shows the player on the ticket at the top of a page: `userName`, `vipStatus`, and the picture in the slot of this
// name. The VIP line follows the time until the scope ends.
void showPlayerTicket(Context &scope, Clip &view, const QByteArray &picture, const QString &name);
// The same on the pages of the account, where only VIPs have that line.
void showAccountTicket(Context &scope, Clip &view, const QString &name);
