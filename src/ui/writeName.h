#pragma once
#include "platform/display/Node.h"

class Friend;

// As much of a person's name as there is room for: all of it, the short form, or its beginning.
void writeName(Node &clip, const QByteArray &part, const Friend &person);
