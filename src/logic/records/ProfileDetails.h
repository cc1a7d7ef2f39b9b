#pragma once
#include "logic/records/OpponentDetails.h"

class ITrackerManager;

// The profile of a player.
class ProfileDetails {
public:
    static constexpr auto COMMON_LIKES_MODE = "CommonLikesFetch", PROFILE_LIKES_MODE = "AllLikesFetch";
    static constexpr int HIGH_ACCEPTANCE_RATE = 2, NORMAL_ACCEPTANCE_RATE = 1, LOW_ACCEPTANCE_RATE = 0;
    static constexpr int MAX_BEST_PLAYLIST = 5;

    ProfileDetails(const JsonReader &json, const QString &userId);

    const QString id, name, facebookId, location;
    const bool isOnline, canBeChallenged;
    const qint64 lastOnline; // seconds since 1970, 0 when unknown
    const double acceptanceRate;
    const int musicCompatibility; // percent
    const int highScore, weeklyHighScore;
    std::vector<std::shared_ptr<OpponentDetails>> opponents; // other than the player
    std::vector<std::shared_ptr<Genre>> playlists;
    const std::vector<JsonReader> achievements;

    // In the player's own words. The analytics hear of a change.
    const QString &getDescription() const { return _description; }
    void setDescription(const QString &description, ITrackerManager &tracker);

    // How readily the player accepts challenges, one of the rates above.
    int getAcceptanceRate() const { return loose::int32(acceptanceRate); }
    bool getHasHighAcceptanceRate() const { return acceptanceRate > 0.5; }
    int getAchievementsEarned() const;
    // Puts the playlists in the order of their mastery.
    std::vector<std::shared_ptr<Genre>> getBestPlaylistInCommon();

    // What the player likes comes page by page, and there are so many of them.
    std::vector<std::shared_ptr<const Movie>> likes;
    int numberOfLikes;
    void updateWithSongData(const JsonReader &page);
    int pagingNumber = 0;
    bool isBeingUpdated = false, areAllLikesWanted = false;
    bool hasReachedCommonSongEnd = false, hasReachedSongListEnd = false;
    bool getHasReachedSongListEnd(const QString &mode) const;
    void updateWithLike(const std::shared_ptr<const Movie> &movie);
    void updateWithUnLike(const QString &likeId);

private:
    bool addLike(const std::shared_ptr<const Movie> &movie); // false when it is there already

    QString _description;
};
