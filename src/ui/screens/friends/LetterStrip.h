#pragma once
#include "platform/display/Node.h"

class Shape;

// The letters beside a long list. A finger on one, or one that strokes along them, goes to its section.
class LetterStrip final : public Node {
public:
    LetterStrip(const QString &letters, std::function<void(QChar)> onLetter);

private:
    void browse(const Event &touch);
    void light(bool isTouched);

    const QString _letters;
    const std::function<void(QChar)> _onLetter;
    const std::shared_ptr<Shape> _ground;
    std::optional<QChar> _letter; // under the finger
};
