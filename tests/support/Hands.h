#pragma once
#include "platform/display/Node.h"

#include <QString>

// What somebody does who plays: at a stage whose time is moved by hand, or at the window of the program.
class Hands {
public:
    virtual ~Hands() = default;

    // Of all that can be seen.
    virtual const NodePtr &root() const = 0;
    // On the middle of a node, as a finger does: down, and up in a later frame.
    virtual void tap(const Node &node) = 0;
    virtual void pressKey(int key, const QString &character = {}) = 0;
    virtual void wait(double milliseconds) = 0;
    // For people to look at, in the build folder.
    virtual void savePicture(const QString &name) = 0;

    // Into a field, after what it says already.
    void type(const Node &field, const QString &words) {
        tap(field);
        for (const QChar character : words)
            pressKey(character.toUpper().unicode(), character);
    }
};
