/*
 * Sends deactivated first and activated last, which leaves the game active.
 */
#include "backToGame.h"

#include "platform/device/ApplicationEvents.h"

void backToGame() {
    ApplicationEvents::instance().deactivated.dispatch();
    ApplicationEvents::instance().activated.dispatch();
}
