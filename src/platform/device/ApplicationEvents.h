#pragma once
#include "platform/events/Signal.h"

#include <QObject>

// What happens to the program as a whole.
class ApplicationEvents {
public:
    static ApplicationEvents &instance();

    // The player has turned to the game, or away from it.
    Signal<> activated, deactivated;
    // The link that the game was started with, told once all that starts with it can listen.
    Signal<const QString &> invoked;
    // Something was thrown that nobody has caught. None when it was no exception object.
    Signal<const std::exception *> uncaughtError;

private:
    friend class World;
    ApplicationEvents();

    QObject _life; // of what listens to Qt
    bool _isActive;
};
