#pragma once
#include "platform/display/Node.h"
#include "util/Context.h"

// What the opponent says as the players meet: large, beside their picture, and free of all names. While the numbers
// count down there is less room, so it becomes a bubble above them.
class OpponentMessage final : public Node {
public:
    // The message goes along with the opponent's panel.
    OpponentMessage(const Node &panel, const QString &text);

    void moveAbove();

private:
    void arrived() override;
    void departed() override { _context.renew(); }
    void follow();
    void standBeside();
    // Once the opponent has come in.
    void popUp();
    void slideDown();

    const Node &_panel;
    const QString _text;
    size_t _step = 0;
    bool _isAbove = false;
    Context _context{this};
};
