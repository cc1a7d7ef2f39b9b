#pragma once

class Clip;
class Text;

// How much two players have in common: a meter with a frame for each percent, and the number on it.
namespace MusicCompatibilityManager {

bool isHighRange(int percent);

// The sign, when there is one, stands behind the number, which moves aside for it.
void setCompatibilityNumber(int percent, Clip &meter, Text &number, Text *percentSign = nullptr, double offset = 0);
void setCompatibilityNumberForDarkBackground(int percent, Clip &meter, Text &number, Text *percentSign = nullptr);

} // namespace MusicCompatibilityManager
