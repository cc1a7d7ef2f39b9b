#pragma once

// What drawing a frame costs: scene, size, and the median counted in plain copies of the whole window.
void measureFrames();
