#pragma once
#include <functional>

class World;

// The whole program, from its options to its end. Services of the device come before the game can ask for them; those
// that nobody adds are not there.
int start(int count, char **arguments, const std::function<void(World &)> &addServices = {});
