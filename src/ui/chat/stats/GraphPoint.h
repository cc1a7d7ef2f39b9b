#pragma once
#include "platform/display/Node.h"

// The games that one player won in a week, as a point of the graph.
class GraphPoint final : public Node {
public:
    // In the units of the graph. The week that is not over yet has rings in place of discs.
    GraphPoint(int score, QPointF center, bool isUser, bool isFull = true);

    static QColor color(bool isUser) { return isUser ? "#1A8ECB" : "#92C709"; }

    int getScore() const { return _score; }
    bool getIsUser() const { return _isUser; }
    // On the stage.
    QPointF getCenter() const { return toStage().map(QPointF()); }

    // Of the other player, for a point that lies so close that a tap may mean either.
    void setOtherScore(int score) { _otherScore = score; }
    std::optional<int> getOtherScore() const { return _otherScore; }

    // Takes touches this far above and below its middle, and wide enough for a finger.
    void setReach(double above, double below);

private:
    const int _score;
    const bool _isUser;
    std::optional<int> _otherScore;
};
