#pragma once
#include "platform/display/Node.h"

class Clip;
class Text;

// Lies above a list and tells the player who pulls it down what that does.
class PullToRefresh final : public Node {
public:
    // Units of the design. A shadow hangs over the lower edge.
    static constexpr double HEIGHT = 500;
    // This much shows while the list is updated, and so far a pull must go to ask for that.
    static constexpr double VISIBLE_HEIGHT = 90;

    enum State { PULL_TO_REFRESH, RELEASE_TO_REFRESH, UPDATING_GAMES };

    PullToRefresh();

    State state() const { return _state; }
    void setState(State state);
    // In the language of now.
    void refresh();

private:
    std::shared_ptr<Text> _label;
    std::shared_ptr<Clip> _icon;
    State _state = PULL_TO_REFRESH;
};
