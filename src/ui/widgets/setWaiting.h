#pragma once
#include "platform/display/Node.h"

// A wheel turns in the middle of a button while what it has asked for is on its way. Who calls this hides the label.
void setWaiting(Node &button, bool isWaiting);
