#pragma once
#include <map>
#include <QBrush>
#include <QXmlStreamReader>

// The gradients of a drawing, by their ids.
class Gradients {
public:
    static bool isGradient(QStringView element) { return element == u"linearGradient" || element == u"radialGradient"; }
    // Reads the element that the reader has just come to.
    void read(QXmlStreamReader &xml);
    // The gradient for something that fills this box.
    QBrush brush(const QString &id, const QRectF &box, double opacity) const;

private:
    struct Source {
        bool radial = false;
        std::map<QString, QString> attributes;
        QGradientStops stops;
        QString link; // to one from which it takes what it does not say itself
    };
    Source complete(const QString &id) const;

    std::map<QString, Source> _sources;
};
