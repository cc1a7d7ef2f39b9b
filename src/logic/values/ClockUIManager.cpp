/*
 * Gives access to the tournament's countdown that the current World holds.
 */
#include "logic/values/ClockUIManager.h"

#include "platform/World.h"

ClockUIManager &ClockUIManager::instance() {
    return World::current().get<ClockUIManager>();
}
