#pragma once
#include <QString>

// What shows of a text whose length others decide: its beginning, up to so many letters and lines.
QString shortened(const QString &text, qsizetype letters, int lines = 1);
