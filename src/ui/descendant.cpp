/*
 * Walks down the dotted path one child at a time; after a missing name the rest is passed over.
 */
#include "ui/descendant.h"

#include "logic/Logger.h"

Node *descendant(Node &clip, const QByteArray &path) {
    Node *part = &clip;
    if (!path.isEmpty())
        for (const QByteArray &name : path.split('.'))
            part = part ? part->child(name) : nullptr;
    if (!part)
        Logger::warn("No such part", path);
    return part;
}
