#pragma once
#include "platform/clips/Clip.h"

class OpponentDetails;

// What drawings of somebody whom one could play have in common.

// Who that is: `oppName`, `oppLocation` and `vipIcon`.
void showOpponent(Node &panel, const OpponentDetails &opponent);
// How much the two have in common, in percent; a meter without any is hidden.
void showCompatibility(Clip &meter, int percent, bool isOnDark = false);
// Their best playlists in the rows `playlistName0`, `stars0` and so on, which may be in a part of the panel. Who has
// none is new to the game.
void showBestPlaylists(Node &panel, Node &rows, const OpponentDetails &opponent);
// Where something else is told in their place.
void hideBestPlaylists(Node &panel, Node &rows);
