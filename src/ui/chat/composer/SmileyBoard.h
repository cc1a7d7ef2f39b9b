#pragma once
#include "platform/display/Node.h"

// Takes the place of the soft keyboard: smileys that the sibling messenger has, and the way there. In pixels of the
// stage.
class SmileyBoard final : public Node {
public:
    SmileyBoard();
};
