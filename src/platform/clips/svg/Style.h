#pragma once
#include <QList>
#include <QPen>
#include <QString>
#include <QXmlStreamAttributes>

// How an element looks: what it takes over from the elements around it, changed by its own attributes.
struct Style {
    QString fill = "black", stroke = "none";
    double fillOpacity = 1, strokeOpacity = 1;
    Qt::FillRule fillRule = Qt::WindingFill;
    double strokeWidth = 1, miterLimit = 4, dashOffset = 0;
    Qt::PenCapStyle lineCap = Qt::FlatCap;
    Qt::PenJoinStyle lineJoin = Qt::SvgMiterJoin;
    QList<double> dashes;

    QString fontFamily, textAnchor = "start";
    double fontSize = 16, letterSpacing = 0;
    bool bold = false, underline = false;

    // These two are not handed on.
    double opacity = 1;
    bool displayed = true;

    // The style of an element within this one.
    Style within(const QXmlStreamAttributes &attributes) const;
    // The pen of an outline drawn with this brush.
    QPen pen(const QBrush &brush) const;

private:
    void set(QStringView name, const QString &value);
};

QColor readColor(const QString &text, double opacity = 1);
// A share such as "0.3" or "30%".
double readShare(QStringView text);
