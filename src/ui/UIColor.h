#pragma once
#include <QColor>

// Colours that several screens share.
namespace UIColor {

inline constexpr QColor WELCOME_SCREEN_BACKGROUND(0xE8, 0xF0, 0xF4);
// Of the counts of power-ups.
inline constexpr QColor POWER_UP_LINE_COLOR(0x65, 0x16, 0x1D), POWER_UP_FILL_COLOR(0xF4, 0x23, 0x38);
// Behind pop-ups, and where something is loading.
inline constexpr QColor OVERLAY(0, 0, 0, 204);

} // namespace UIColor
