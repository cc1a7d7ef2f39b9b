#pragma once

// Tell the friends and followers of the player, where the network is there.
void inviteFromFacebook();
void inviteFromTwitter();
