#pragma once
#include "logic/Failure.h"

// What a player reads whose new name is refused, by the SDK's rules or by the platform.
std::vector<Failure> usernameFailures();
