#pragma once
#include <QImage>
#include <QString>

// A picture of the game that the player may publish, and what goes with it.
struct ScreenshotData {
    QImage screenshot;
    QString description, twitterDefaultText;
    QString tags = {}; // the people on it, as `photoTags` writes them; null when it is not about people
    QRect card = {};   // where what it is about lies, when that is not all of the screenshot
};
