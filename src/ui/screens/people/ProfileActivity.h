#pragma once
#include "logic/records/ProfileDetails.h"
#include "platform/clips/Clip.h"

class PvPStatus;

// The tiles at the end of a profile: what its player does and likes. Each leads on.
class ProfileActivity {
public:
    using Profile = std::shared_ptr<ProfileDetails>;

    // The challenge with this player may be none.
    ProfileActivity(Node &tiles, std::shared_ptr<PvPStatus> challenge);

    // Players have no film taste in common with themselves.
    void show(const Profile &profile, bool isOwn);

private:
    void showOpponents();
    void showLikes();
    void showHighScore();
    void stack();

    Node &_tiles;
    const std::shared_ptr<PvPStatus> _challenge;
    Profile _profile;
};
