#pragma once
#include <QStringList>
#include <QXmlStreamReader>

// The words of a <text>. Each <tspan> with a height of its own begins a line.
struct TextLines {
    QStringList lines;
    double baseline = 0; // of the first line
    double distance = 0; // from line to line, 0 when there is only one

    // Reads the element that the reader has just come to.
    static TextLines read(QXmlStreamReader &xml);
};
