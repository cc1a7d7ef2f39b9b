#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/ProfileDetails.h"
#include "logic/records/ProfileId.h"

class PvPStatus;

// Who players are: their profiles, whom they play, and what they like.
class ProfileController final : public AbstractController {
public:
    using AbstractController::AbstractController;
    using Profile = std::shared_ptr<ProfileDetails>;

    void showUserProfile();
    void showProfileFromId(const QString &opponentId);
    void showProfileFromFacebookId(const QString &opponentFbId);
    void showProfileFromData(const JsonReader &data);

    // Each hands the screen what it has fetched, or what is still known from the last time.
    void fetchProfileDetails(const ProfileId &id);
    void fetchOpponentDetailsProfile(const Profile &profile);
    // All that the player likes, page after page. The type is a mode of `ProfileDetails`.
    void fetchAdditionalSongDetails(const Profile &profile, const QString &type);

    // The pages that a profile leads to.
    void showBigPicture(const QString &facebookId);
    void showCurrentOpponents(const Profile &profile);
    void showLikes(const Profile &profile);
    void showPlaylists(const Profile &profile);
    void editProfile(const Profile &profile);

    // The report has arrived, or not.
    void reportProfile(const QString &facebookId, std::function<void(bool isSent)> done = {});

    // With a challenge, the player may ask the opponent for some.
    void showPopupWhenProfileHasNoLike(const std::shared_ptr<PvPStatus> &challenge = {});
    void showMusicCompatibilityPopup(int compatibilityNumber);
    void showComingSoonPopup();

    // What the player has just begun to like, or likes no longer, shows in their profile at once.
    void updateUserWithLike(const std::shared_ptr<const Movie> &movie);
    void updateUserWithUnLike(const QString &likeId);

private:
    void show(const ProfileId &id, const QString &event);
    void displayProfileDetails(const Profile &profile);
    void fetchLikes(const Profile &profile);
};
