#pragma once
#include "platform/display/Node.h"

// Writes the label of a button and puts it, with the icon before it, into the middle. Once for each button.
void fillIconButton(Node &clip, const QByteArray &button, const QString &key,
                    const QByteArray &labelName = "textfield");
