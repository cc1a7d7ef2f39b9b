#pragma once
#include <functional>

class Stage;

// The median of what a frame costs in which this happens, counted in plain copies of the whole window.
double copiesPerFrame(Stage &stage, const std::function<void(int frame)> &step);
// The same for a finger that drags a list by so many units of the design a frame, again and again.
double copiesPerDraggedFrame(Stage &stage, double way);

// What drawing costs: scene, size, and copies for a frame.
void measureFrames();
