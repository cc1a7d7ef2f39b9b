/*
 * Opens profile pages, fills them from data already held or from the server, and keeps the likes
 * in step with what the player does. A page is opened first, with whatever challenge links the two
 * players; the details come through a separate fetch. Likes then arrive page by page into the same
 * shared profile object, which also holds the progress of the loading: page number, busy flag and
 * whether all pages are wanted.
 */
#include "logic/controller/ProfileController.h"

#include "logic/controller/ChatController.h"
#include "logic/controller/PvPController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/ChatStates.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IProfileScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"

void ProfileController::showUserProfile() {
    show({.profileId = _game.getUserId()}, AnalyticsConstants::SHOW_OWN_PROFILE_SCREEN_EVENT);
}

void ProfileController::showProfileFromId(const QString &opponentId) {
    show({.profileId = opponentId}, AnalyticsConstants::SHOW_PROFILE_SCREEN_EVENT);
}

void ProfileController::showProfileFromFacebookId(const QString &opponentFbId) {
    show({.profileFbId = opponentFbId}, AnalyticsConstants::SHOW_PROFILE_SCREEN_EVENT);
}

// Both ids may be present here; show() then looks the challenge up by the profile id and uses the
// Facebook id only when that one is empty.
void ProfileController::showProfileFromData(const JsonReader &data) {
    show({data.text("profileId"), data.text("profileFbId")}, AnalyticsConstants::SHOW_PROFILE_SCREEN_EVENT);
}

void ProfileController::show(const ProfileId &id, const QString &event) {
    // Starts the timing before the lookup and the drawing of the screen, so that both fall within
    // the measured time.
    _game.trackerManager->startTimedEvent(event);
    const auto challenge = id.profileId.isEmpty() ? _game.pvpController->getPvPStatusFromFacebookId(id.profileFbId)
                                                  : _game.pvpController->getPvpStatus(id.profileId);
    _game.profileScreens.showProfileScreen(id, challenge);
}

void ProfileController::fetchProfileDetails(const ProfileId &id) {
    // Details already held spare the request; the loading screen has to go on this path as well.
    if (const Profile known = _game.profileProxy.getProfileDetails(id.profileId, true)) {
        _game.currentScreen.removeLoadingScreen();
        return displayProfileDetails(known);
    }
    const auto show = [this](const Profile &profile) {
        _game.currentScreen.removeLoadingScreen();
        // A null profile stands for failure, so one callback serves both outcomes.
        profile ? displayProfileDetails(profile) : _game.showErrorPopup("Profile Screen");
    };
    _game.serverCallManager.getProfileDetails(
        _game.getUserId(), id.profileId, id.profileFbId,
        [this, show = _game.ofScreen.guard(show)](const JsonReader &answer) mutable {
            // An answer without data counts as a failure even if it names no error.
            if (answer.isSent("error") || !answer.has("data")) {
                Logger::error("Profile Details", answer.text("error"));
                return show(nullptr);
            }
            const auto profile = std::make_shared<ProfileDetails>(answer.object("data"), _game.getUserId());
            // Stored apart from the guarded callback, so the details are kept for the next visit
            // whatever becomes of the screen.
            _game.profileProxy.setProfileDetails(profile);
            show(profile);
        });
}

// Its films show as soon as the first of them have come.
void ProfileController::displayProfileDetails(const Profile &profile) {
    // Draws what is there at once; the likes follow in a later update.
    _game.profileScreens.updateProfileScreen(profile);
    // Page number 0 means that no page of likes has come in yet. Once one has, showing the same
    // profile again asks for nothing here, and a profile without likes never does.
    if (profile->numberOfLikes > 0 && profile->pagingNumber == 0)
        fetchLikes(profile);
}

void ProfileController::fetchOpponentDetailsProfile(const Profile &profile) {
    if (const auto known = _game.profileProxy.getOpponentProfileDetailsList(*profile))
        return _game.profileScreens.updateOpponentListScreen(*known);
    const auto show = [this](const std::map<QString, JsonReader> &opponents) {
        _game.profileScreens.updateOpponentListScreen(opponents);
    };
    _game.serverCallManager.getOpponentProfileDetailsList(
        _game.getUserId(), profile->id, [this, show = _game.ofScreen.guard(show)](const JsonReader &answer) mutable {
            if (answer.isSent("error") || !answer.has("data"))
                return Logger::error("Profile Details", answer.text("error"));
            const JsonReader byId = answer.object("data");
            _game.profileProxy.setOpponentProfileDetailsList(byId);
            // The screen takes a map from opponent id to details, so the object is split by its
            // keys; the proxy gets it whole.
            std::map<QString, JsonReader> opponents;
            for (const QString &id : byId.all().keys())
                opponents[id] = byId.object(id);
            show(opponents);
        });
}

void ProfileController::fetchAdditionalSongDetails(const Profile &profile, const QString &type) {
    // This also ends the chain that fetchLikes starts: after the last page it comes back here and
    // goes no further.
    if (profile->getHasReachedSongListEnd(type))
        return;
    // Set before fetchLikes, which returns at once if a page is already on its way. The answer to
    // that page then finds the flag and carries on with the next one.
    profile->areAllLikesWanted = true;
    fetchLikes(profile);
}

// The next page of them, and then the others if somebody wants to see them all.
void ProfileController::fetchLikes(const Profile &profile) {
    // One request at a time for each profile: a second one would ask for the same page number and
    // bring the same songs again.
    if (std::exchange(profile->isBeingUpdated, true))
        return;
    _game.serverCallManager.fetchAdditionalSongDetails(
        _game.getUserId(), profile->id, profile->pagingNumber,
        [=, this](const JsonReader &answer) {
            // Cleared before anything else, since the error path returns early and the call for
            // the next page below would otherwise be turned away as busy.
            profile->isBeingUpdated = false;
            if (answer.isSent("error") || !answer.has("data"))
                return Logger::error("Profile Details", answer.text("error"));
            profile->updateWithSongData(answer);
            // Only the first page redraws the profile itself; the list of liked songs is updated
            // after each page. With three pages that makes one profile update and three list
            // updates.
            if (profile->pagingNumber == 1)
                _game.profileScreens.updateProfileScreen(profile);
            _game.profileScreens.updateLikedSongScreen();
            // An error returns before this point, so a failed page stops the chain. The wish for
            // all pages stays set, and a later successful fetch takes it up again.
            if (profile->areAllLikesWanted)
                fetchAdditionalSongDetails(profile, ProfileDetails::PROFILE_LIKES_MODE);
        },
        [profile] { profile->isBeingUpdated = false; });
}

void ProfileController::showBigPicture(const QString &facebookId) {
    _game.profileScreens.showProfileBigPicture(facebookId);
}

void ProfileController::showCurrentOpponents(const Profile &profile) {
    _game.profileScreens.showCurrentOpponentsScreen(profile);
    fetchOpponentDetailsProfile(profile);
}

void ProfileController::showLikes(const Profile &profile) {
    _game.profileScreens.showLikedSongScreen(profile);
}

void ProfileController::showPlaylists(const Profile &profile) {
    _game.profileScreens.showOwnedPlaylistsScreen(profile);
}

void ProfileController::editProfile(const Profile &profile) {
    _game.profileScreens.showEditProfileScreen(profile, _game.getUser());
}

void ProfileController::reportProfile(const QString &facebookId, std::function<void(bool)> done) {
    // The caller may pass no callback, so the check sits here once for both outcomes. Each of the
    // two handlers below holds its own copy of this lambda.
    const auto tell = [done = std::move(done)](bool isSent) {
        if (done)
            done(isSent);
    };
    // Two ways to fail: the server answers with an error, or the call itself fails. Both tell
    // false.
    _game.serverCallManager.reportProfile(
        _game.getUserId(), facebookId, [tell](const JsonReader &answer) { tell(!answer.isSent("error")); },
        [tell] { tell(false); });
}

void ProfileController::showPopupWhenProfileHasNoLike(const std::shared_ptr<PvPStatus> &challenge) {
    const QString title = TranslationManager::getText("OPPONENT_NO_LIKES_TITLE");
    // Without a challenge there is nobody to send a message to, so the popup only informs.
    if (!challenge)
        return _game.currentScreen.showOneButtonPopup(
            {.title = title, .text = TranslationManager::getText("OPPONENT_NO_LIKES_DESC")});
    // The challenge is captured by value, which keeps it alive until the player has answered the
    // popup.
    _game.currentScreen.showTwoButtonPopup({.title = title,
                                            .text = TranslationManager::getText("OPPONENT_NO_LIKES_ASK_DESC"),
                                            .onYes =
                                                [=, this] {
                                                    _game.chatController->sendMessage(
                                                        challenge, TranslationManager::getText("ASK_FOR_MORE_LIKES"),
                                                        ChatStates::UNLIMITED_MESSAGES, {}, "ProfileScreen");
                                                },
                                            .yesText = TranslationManager::getText("ASK_BTN")});
}

void ProfileController::showMusicCompatibilityPopup(int compatibilityNumber) {
    // With 80, the "{nb}" in the translated title becomes "80".
    _game.currentScreen.showOneButtonPopup(
        {.title = replaceFirst(TranslationManager::getText("YOUR_MUSIC_COMP_POPUP_TITLE"), "{nb}",
                               QString::number(compatibilityNumber)),
         .text = TranslationManager::getText("YOUR_MUSIC_COMP_POPUP_DESC")});
}

void ProfileController::showComingSoonPopup() {
    _game.currentScreen.showOneButtonPopup({.title = TranslationManager::getText("COMING_SOON_TITLE"),
                                            .text = TranslationManager::getText("COMING_SOON_DESC")});
}

void ProfileController::updateUserWithLike(const std::shared_ptr<const Movie> &movie) {
    // Changes the held profile in place, without a request. If the player's own profile is not
    // held, there is nothing to bring up to date.
    if (const Profile profile = _game.profileProxy.getProfileDetails(_game.getUserId()))
        profile->updateWithLike(movie);
}

void ProfileController::updateUserWithUnLike(const QString &likeId) {
    // As with a new like, this touches only a profile that is already held; here the id of the
    // like is enough to find it.
    if (const Profile profile = _game.profileProxy.getProfileDetails(_game.getUserId()))
        profile->updateWithUnLike(likeId);
}
