#pragma once
#include "platform/events/Signal.h"

#include <QObject>

// What happens to the program as a whole.
class ApplicationEvents final : public QObject {
public:
    // The device is held another way, and the game would turn with it.
    struct Turn {
        enum To { Upright, RotatedLeft, RotatedRight, UpsideDown } to;
        bool refused = false;
    };

    static ApplicationEvents &instance();

    // The player has turned to the game, or away from it.
    Signal<> activated, deactivated;
    Signal<Turn &> turning;
    // A link that leads into the game. The one it was started with is told once all that starts with it can listen.
    Signal<const QString &> invoked;
    // Something was thrown that nobody has caught. None when it was no exception object.
    Signal<const std::exception *> uncaughtError;

private:
    friend class World;
    ApplicationEvents();
    bool eventFilter(QObject *receiver, QEvent *event) override;

    bool _isActive;
};
