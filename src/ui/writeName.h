#pragma once
#include "platform/display/Node.h"

class Friend;

// As much of a person's name as there is room for: all of it, the short form, or its beginning.
void writeName(Node &clip, const QByteArray &part, const Friend &person);
// The same for names of playlists, films and opponents: smaller in up to so many steps, and at last only the beginning.
void writeName(Node &clip, const QByteArray &part, const QString &name, int maxSteps = 3);
// Who has made a film, such as "Cast: Hester Vane"; nothing without a name.
void writeCredit(Node &clip, const QByteArray &part, const QString &labelKey, const QString &name);
