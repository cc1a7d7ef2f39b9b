#pragma once
#include <QBrush>
#include <QTransform>
#include <vector>

// The colours of a brush, as they stand in pictures: one colour, or a gradient that is straight or goes out from its
// middle.
class Ink {
public:
    // Whether it can stand for this brush.
    static bool canBe(const QBrush &brush);
    explicit Ink(const QBrush &brush);

    // Before anything is painted: how a point of the drawing becomes one of the picture.
    void place(const QTransform &toPicture);
    // Whether each row has only one colour.
    bool isPlain() const { return _ramp.empty() || (!_isRadial && _across.x() == 0); }
    QRgb color(int y) const;
    // Whether all rows look alike, as folds of cloth do. Then it pays off to ask for whole ones.
    bool hasEqualRows() const { return !_isRadial && _down.x() == 0; }
    // The colours from this pixel on, until the next call.
    const QRgb *row(int x, int y, int length);
    bool isOpaque() const { return _isOpaque; }

private:
    QRgb _color = 0;
    std::vector<QRgb> _ramp; // empty for one colour
    bool _isRadial = false, _isOpaque = false;
    QTransform _toRamp; // from the drawing to where the ramp goes from 0 to its end, to the right or outwards

    QPointF _corner, _across, _down; // of the picture, and the ways from pixel to pixel, on the ramp
    std::vector<QRgb> _row;
    int _rowBegin = 0;
};
