#pragma once
#include "logic/records/Lists.h"
#include "logic/records/ProfileId.h"
#include "platform/data/JsonReader.h"

#include <map>

class GameUser;
class ProfileDetails;

// Who players are: their profiles, and the pages that these lead to.
class IProfileScreens {
public:
    using Profile = std::shared_ptr<ProfileDetails>;

    virtual ~IProfileScreens() = default;
    virtual void showProfileScreen(const ProfileId &id, const std::shared_ptr<PvPStatus> &challenge = {}) = 0;
    virtual void updateProfileScreen(const Profile &profile) = 0;
    virtual void showEditProfileScreen(const Profile &profile, const std::shared_ptr<GameUser> &user) = 0;
    virtual void showProfileBigPicture(const QString &facebookId) = 0;
    virtual void showCurrentOpponentsScreen(const Profile &profile) = 0;
    // What the server tells of each opponent, by their ids.
    virtual void updateOpponentListScreen(const std::map<QString, JsonReader> &opponents) = 0;
    virtual void showLikedSongScreen(const Profile &profile) = 0;
    virtual void updateLikedSongScreen() = 0;
    virtual void showOwnedPlaylistsScreen(const Profile &profile) = 0;

    // Players whom the server suggests, and those who have challenged the player.
    virtual void showBestMatchesScreen(const OpponentList &matches, int selectedIndex) = 0;
    virtual void updateBestMatchesList(const OpponentList &matches, const OpponentList &availableMatches) = 0;
    virtual void showNewChallengeDetailsScreen(const OpponentList &opponents, const ChallengeList &challenges,
                                               bool startWhenClosing) = 0;

    // Of a message that was sent from a page of these.
    virtual void showSendMessageSuccess() = 0;
    virtual void showSendMessageError() = 0;
};
