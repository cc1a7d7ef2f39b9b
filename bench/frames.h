#pragma once
#include <functional>

class Stage;

// The median of what a frame costs in which this happens, counted in plain copies of the whole window.
double copiesPerFrame(Stage &stage, const std::function<void(int frame)> &step);

// What drawing costs: scene, size, and copies for a frame.
void measureFrames();
