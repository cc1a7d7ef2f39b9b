#pragma once
#include "ui/screens/Screen.h"

class Text;

// Stands where the game has no screen yet, and says so.
class ComingSoonScreen final : public Screen {
public:
    explicit ComingSoonScreen(Kind kind = Kind::Other);

    Kind kind() const override { return _kind; }

private:
    void refresh() override;

    const Kind _kind;
    std::shared_ptr<Text> _notice;
};
