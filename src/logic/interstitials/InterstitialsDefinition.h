#pragma once
#include "logic/interstitials/Interstitial.h"

// Which pages there are to come between two quizzes, and when each makes sense for this player.
namespace InterstitialsDefinition {

// The player has invited that many friends for a free playlist.
inline constexpr auto ALREADY_INVITE_5_FLAG = "inviteFreePlaylist5", ALREADY_INVITE_10_FLAG = "inviteFreePlaylist10",
                      ALREADY_INVITE_25_FLAG = "inviteFreePlaylist25", ALREADY_INVITE_50_FLAG = "inviteFreePlaylist50";

std::vector<Interstitial> getInterstitials();

} // namespace InterstitialsDefinition
