#pragma once
#include "platform/display/Node.h"

#include <QSize>

// The stage that the game plays on, in pixels, and numbers and times as players read them.
namespace UIUtils {

// What is drawn is made for a stage of this size.
inline constexpr int DEFAULT_WIDTH = 640, DEFAULT_HEIGHT = 960;

// Told once, before the first screen.
void setStage(const NodePtr &stage, QSize size);
const NodePtr &stage();
int stageWidth();
int stageHeight();
// How much larger than drawn a thing may be and still fit on the stage whole.
double scaleRatio();
// How much larger than drawn a thing is that is as wide as the stage: headers, lists, most pop-ups.
double widthRatio();
// Whether pictures should come in their larger edition.
bool useHighResAssets();

// "1,234,567"
QString formatAmount(int amount);
// "1h 2m", "0m 59s"
QString formatTime(int seconds);
// Of an achievement, from 0 on: "I" to "V".
QString intToRoman(int level);
// The frame on which a clip shows this part of a whole.
int getTargetFrame(double currentValue, double maxValue, int maxFrame = 100);

} // namespace UIUtils
