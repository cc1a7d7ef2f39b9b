#pragma once
#include "platform/clips/Clip.h"
#include "ui/screens/weekly/LastWeek.h"
#include "util/Context.h"

// The pie of a week, with a line from either part to its number.
class WeekDiagram final {
public:
    explicit WeekDiagram(Clip &view)
        : _view(view) {}

    // The pie fills up before the player's eyes.
    void show(const LastWeek &week, Context &scope);
    void removeLines();

private:
    void fillPie(int percentage, Context &scope);
    void showPanel(const QByteArray &name, int people, const char *label, QColor color);
    // To the middle of a slice, in percent of the way round from the top.
    void addLine(QPointF from, double to, QColor color);

    Clip &_view;
    std::vector<NodePtr> _lines;
    SlotPtr _filling;
};
