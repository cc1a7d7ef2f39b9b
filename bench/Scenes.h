#pragma once
#include "platform/display/Node.h"

#include <functional>
#include <vector>

// What the player sees while it is measured: fills a screen of 640 units in width, and gives what happens in each
// frame.
struct Scene {
    const char *name;
    std::function<std::function<void(int frame)>(Node &screen, double height)> build;

    static const std::vector<Scene> ALL;
};
