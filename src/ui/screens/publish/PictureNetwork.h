#pragma once
#include <QImage>

// A network whose app takes pictures from the game, and what the analytics are told of it.
struct PictureNetwork {
    const char *shownEvent, *uploadedEvent;
    void (*post)(const QString &text, const QImage &picture);

    static const PictureNetwork TWITTER, INSTAGRAM;
};
