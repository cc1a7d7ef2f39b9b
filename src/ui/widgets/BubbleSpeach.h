#pragma once
#include "platform/text/Text.h"
#include "util/Context.h"

class Shape;

// What the opponent says. It slides in, gives time to read, and shrinks to its first words; from then on a tap shows
// all of it or hides it again. A short text stays as it is.
class BubbleSpeach final : public Node {
public:
    // Called once there was time to read.
    explicit BubbleSpeach(const QString &text, std::function<void()> callback = {}, bool animation = true);

    static inline const QByteArray EXPANDED = "expanded", SHRINKED = "shrinked";
    const QByteArray &currentState() const { return _state; }

    void appear();
    void shrink();
    void expand();

    // The ground of what somebody says.
    static void drawPaper(Shape &shape, const QPainterPath &outline);

protected:
    void arrived() override { appear(); }
    void departed() override { _context.renew(); }

private:
    void finishReading();
    void resize(const QByteArray &state, QSizeF body);
    void draw(QSizeF body);

    const QString _full, _teaser;
    std::function<void()> _callback;
    const bool _animates;
    const std::shared_ptr<Shape> _shape;
    std::shared_ptr<Text> _text;
    QSizeF _expandedBody, _body;
    std::optional<double> _top; // from where it slides in
    QByteArray _state = EXPANDED;
    Context _context{this};
};
