#pragma once
#include <exception>

// Tells the game server of an error that nobody has caught. Nobody waits for its answer.
void sendCrashReport(const std::exception &error);
