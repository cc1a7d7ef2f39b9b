#pragma once
#include <QPainterPath>
#include <QRect>
#include <QTransform>
#include <span>
#include <vector>

// How much of each pixel a path covers, row by row from the top, with soft edges.
//
// Each piece of the outline adds its share to the pixels beside it, which is exact as long as a pixel sees only one
// edge. Where outlines overlap within a pixel, their shares add up, and the edge looks a little fuller than it is.
class Coverage {
public:
    // Pixels side by side that are covered alike.
    struct Run {
        int x, length;
        quint8 share; // of 255
    };

    // Of what lies in this part of the picture. One object can do this for many paths, one after the other.
    void begin(const QPainterPath &path, const QTransform &transform, QRect part);
    // Goes on to the next row that has anything in it.
    bool next();
    int y() const { return _part.top() + _row; }
    // From left to right, without what is not covered.
    std::span<const Run> runs() const { return {_runs.data(), _runCount}; }

private:
    // A piece of the outline, in pixels from the corner of the part. Its direction is 1 or -1.
    struct Edge {
        float top, bottom, x, slope, direction;
    };

    // As short lines.
    void addCurve(QPointF begin, QPointF first, QPointF second, QPointF end);
    void addEdge(QPointF from, QPointF to);
    void cross(const Edge &edge);
    void crossMany(float left, float right, float height);
    void add(int cell, float change) {
        _changes[size_t(cell)] += change;
        _changed[size_t(cell) / 64] |= quint64(1) << (cell % 64);
    }
    void gatherRuns();
    // The first row that may look different from this one.
    int endOfSameRows() const;
    quint8 share(float turns) const;

    QRect _part;
    bool _alternates = false; // by the fill rule
    std::vector<Edge> _edges, _crossing;
    size_t _nextEdge = 0, _crossed = 0; // by the row
    int _row = -1, _endOfSameRows = 0;
    // What changes from pixel to pixel, and a bit for each one where something does.
    std::vector<float> _changes;
    std::vector<quint64> _changed;
    std::vector<Run> _runs; // with room for a whole row
    size_t _runCount = 0;
};
