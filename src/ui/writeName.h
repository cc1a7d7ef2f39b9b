#pragma once
#include "platform/display/Node.h"

class Friend;

// As much of a person's name as there is room for: all of it, the short form, or its beginning.
void writeName(Node &clip, const QByteArray &part, const Friend &person);
// The same for the names of other things: smaller, and at last only the beginning.
void writeName(Node &clip, const QByteArray &part, const QString &name);
// Who has made a film, such as "Actor: Hester Vane"; nothing without a name.
void writeCredit(Node &clip, const QByteArray &part, const QString &labelKey, const QString &name);
