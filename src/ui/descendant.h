#pragma once
#include "platform/display/Node.h"

// The part of a clip with this name: "button", or "button.textfield" for one within another. Without a name it is the
// clip itself. A part that is not there is told to the log, and is none.
Node *descendant(Node &clip, const QByteArray &path);
template <class T> T *descendant(Node &clip, const QByteArray &path) {
    return dynamic_cast<T *>(descendant(clip, path));
}
