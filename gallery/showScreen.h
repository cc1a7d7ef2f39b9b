#pragma once
#include <QSize>
#include <QString>

// A whole screen of the game, with people of the stand-in: in a window, in which it can be played on, or as a picture.
// False when there is no such screen, or no picture could be written.
bool showScreen(const QString &name, QSize size, const QString &language, const QString &out);
