#pragma once
#include <QStringView>
#include <QTransform>

// The `transform` of an SVG element, such as "translate(4 4) rotate(30)".
QTransform readTransform(QStringView text);
