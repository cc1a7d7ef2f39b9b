#pragma once
#include "logic/Popups.h"
#include "logic/records/Lists.h"

#include <QJsonObject>
#include <QStringList>

struct AdvancedSettingsData;
struct FandangoMovie;
struct Interstitial;
struct LoadingScreenData;
struct LumoPotentialAccount;
struct NewHighscore;
struct PlaylistInterstitial;
struct ScreenshotData;
class GameUser;
class LumoMessage;
class LumoUser;
class QuizManager;

// Shows everything that fills the display. Controllers call it with plain records and never hold a screen.
//
// An operation shows a screen on top of the current one, to which "back" returns; puts one in its place; shows a
// pop-up; or hands something to the current screen if that is the one it is meant for, and else does nothing.
// An operation whose screen does not exist yet goes to `missing`.
class IScreenManager {
public:
    virtual ~IScreenManager() = default;

    // Whatever is current
    virtual void showPreviousScreen() { missing("showPreviousScreen"); }
    virtual void removePopup() { missing("removePopup"); }
    virtual void showOneButtonPopup(const OneButtonPopup &popup) { missing("showOneButtonPopup"); }
    virtual void showTwoButtonPopup(const TwoButtonPopup &popup) { missing("showTwoButtonPopup"); }
    virtual void showNativePopup(const TwoButtonPopup &popup) { missing("showNativePopup"); }
    virtual void showErrorPopup(const QString &title, const QString &text, Callback onButton = {}) {
        missing("showErrorPopup");
    }
    virtual void showLoadingScreen() { missing("showLoadingScreen"); }
    virtual void removeLoadingScreen() { missing("removeLoadingScreen"); }
    virtual void queueAchievementNotification(const QString &name, const QString &imageUrl) {
        missing("queueAchievementNotification");
    }
    virtual bool isPlayScreen() const { return false; }
    virtual bool canDisplayReferralScreen() const { return isPlayScreen(); }
    virtual bool isQuizScreen() const { return false; }
    virtual bool isChatScreen() const { return false; }
    virtual bool shouldDisplayBanner() const { return false; }

    // Welcome, sign-up and log-in
    virtual void showSignupScreen(const QString &currentLogin = {}) { missing("showSignupScreen"); }
    virtual void showSignupWithEmailScreen(const QString &email) { missing("showSignupWithEmailScreen"); }
    virtual void showReturningUser(const QString &suggestedEmail = {}, bool transitionFromRight = false) {
        missing("showReturningUser");
    }
    virtual void onWelcomeScreenError(const QString &errorType) { missing("onWelcomeScreenError"); }
    virtual void showCreateUserWithFacebook(const QString &email) { missing("showCreateUserWithFacebook"); }
    virtual void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount> &users) {
        missing("showPotentialAccountsScreen");
    }
    virtual void showTermsOfUseOrPrivacyPolicyScreen(const QString &url) {
        missing("showTermsOfUseOrPrivacyPolicyScreen");
    }
    virtual void showPermissionRefusedScreen() { missing("showPermissionRefusedScreen"); }

    // Home list
    virtual void showPlayScreen(const HomeLists &lists) { missing("showPlayScreen"); }
    virtual void refreshPlayScreen(const HomeLists &lists) { missing("refreshPlayScreen"); }
    virtual void refreshQuizList(const HomeLists &lists) { missing("refreshQuizList"); }
    virtual void refreshCrossPromoCount(int count) { missing("refreshCrossPromoCount"); }
    virtual void showPvpListPullToRefresh() { missing("showPvpListPullToRefresh"); }
    virtual void refreshFriendsList(const FriendList &facebookFriends) { missing("refreshFriendsList"); }
    virtual void refreshDisplayedFriends(const std::vector<LumoUser *> &friends) { missing("refreshDisplayedFriends"); }
    virtual void refreshPvpListAfterNudge(const QStringList &opponentIds) { missing("refreshPvpListAfterNudge"); }
    virtual void updateTrayVisibility() { missing("updateTrayVisibility"); }

    // Finding an opponent, friends
    virtual void showCreateGameScreen(bool showBestMatch) { missing("showCreateGameScreen"); }
    virtual void showEmailInputScreen() { missing("showEmailInputScreen"); }
    virtual void showLocalMatchScreen(const PeerList &foundPeers) { missing("showLocalMatchScreen"); }
    virtual void updateLocalMatchScreen() { missing("updateLocalMatchScreen"); }
    virtual void showFriendListScreen() { missing("showFriendListScreen"); }
    virtual void showLumoFriendsListScreen() { missing("showLumoFriendsListScreen"); }
    virtual void showSocialFeaturesFriendListScreen() { missing("showSocialFeaturesFriendListScreen"); }
    virtual void updateFriendsList(const FriendList &friends = {}, Callback onSelected = {}, Callback onClosed = {}) {
        missing("updateFriendsList");
    }
    virtual void updateLumoFriendsList() { missing("updateLumoFriendsList"); }
    virtual void showInviteFacebookFriendsListScreenWithCallback(const QStringList &filterOut,
                                                                 std::function<void(const QStringList &)> onInvited,
                                                                 int autoSelect = -1) {
        missing("showInviteFacebookFriendsListScreenWithCallback");
    }

    // Playing a quiz
    virtual void showSelectGenreScreen() { missing("showSelectGenreScreen"); }
    virtual void showSelectGenreTutorialScreen() { missing("showSelectGenreTutorialScreen"); }
    virtual void showQuizLoadingScreen(bool isQuizDataReady) { missing("showQuizLoadingScreen"); }
    virtual void updateLoadingScreenQuizData(const LoadingScreenData &data) { missing("updateLoadingScreenQuizData"); }
    virtual void freezeQuizLoadingScreen() { missing("freezeQuizLoadingScreen"); }
    virtual void updateLoadingScreenCounter() { missing("updateLoadingScreenCounter"); }
    virtual void displayFakeLoadingAnimation() { missing("displayFakeLoadingAnimation"); }
    virtual void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) { missing("showQuizScreen"); }
    virtual void updateQuizScreen(const std::shared_ptr<QuizManager> &quiz) { missing("updateQuizScreen"); }
    virtual void showRollingAnimation() { missing("showRollingAnimation"); }
    virtual void showOpponentAnswerPosition() { missing("showOpponentAnswerPosition"); }
    virtual void showAnswersScreen(int position) { missing("showAnswersScreen"); }
    virtual void toggleCurrentSongUI(bool stop) { missing("toggleCurrentSongUI"); }

    // After a quiz
    virtual void showResultScreen(const std::shared_ptr<QuizManager> &quiz,
                                  const std::shared_ptr<NewHighscore> &newHighscore, bool isChatFiltered,
                                  bool waitForLoadingDone) {
        missing("showResultScreen");
    }
    virtual void showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) {
        missing("showResetWeeklyScoreAnimation");
    }
    virtual void hideResetWeeklyScoreAnimation(const HomeLists &lists) { missing("hideResetWeeklyScoreAnimation"); }
    virtual void showInterstitial(const Interstitial &interstitial) { missing("showInterstitial"); }
    virtual void showPlaylistInterstitial(const PlaylistInterstitial &interstitial) {
        missing("showPlaylistInterstitial");
    }
    virtual void showStandaloneVipInterstitial() { missing("showStandaloneVipInterstitial"); }

    // Shop: each switches a shop that is open to its tab
    virtual void showShopScreen() { missing("showShopScreen"); }
    virtual void showCashScreen() { missing("showCashScreen"); }
    virtual void showGenreList() { missing("showGenreList"); }
    virtual void showVipShop() { missing("showVipShop"); }
    virtual void updatePowerUpList(const PowerUpList &powerUps) { missing("updatePowerUpList"); }
    virtual void updateGenreList(const GenreList &genres = {}, const QStringList &availableLocales = {},
                                 bool shouldAskToStartQuizAfterPurchase = true) {
        missing("updateGenreList");
    }
    virtual void showGenreLoadingWheel() { missing("showGenreLoadingWheel"); }
    virtual void removeGenreLoadingWheel() { missing("removeGenreLoadingWheel"); }
    virtual void showGenreListAtLocale(const QStringList &locales) { missing("showGenreListAtLocale"); }
    virtual void showPlaylistRegionScreen() { missing("showPlaylistRegionScreen"); }
    virtual void showPlaylistInfo(const QString &genreId, const QString &fromScreen,
                                  bool shouldAskToStartQuizAfterPurchase) {
        missing("showPlaylistInfo");
    }
    virtual void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &genre) {
        missing("updatePlaylistInfoWithDetails");
    }
    virtual void updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) {
        missing("updatePlaylistInfoWithSongs");
    }
    virtual void hasBoughtPlaylist(const std::shared_ptr<Genre> &genre) { missing("hasBoughtPlaylist"); }

    // Settings, account, achievements
    virtual void showSettingsScreen() { missing("showSettingsScreen"); }
    virtual void showAdvancedSettings(const AdvancedSettingsData &data) { missing("showAdvancedSettings"); }
    virtual void showAccountSettingsScreen(const std::shared_ptr<GameUser> &user) {
        missing("showAccountSettingsScreen");
    }
    virtual void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &user) {
        missing("showAccountSettingsFBScreen");
    }
    virtual void showSelectLocaleScreen() { missing("showSelectLocaleScreen"); }
    virtual void showLinkedAccounts() { missing("showLinkedAccounts"); }
    virtual void showLegalTermsScreen() { missing("showLegalTermsScreen"); }
    virtual void showAchievements(bool isOwnProfile = true) { missing("showAchievements"); }
    virtual void showAchievementsList(const AchievementList &achievements) { missing("showAchievementsList"); }

    // Chat
    virtual void showChatScreen(const std::shared_ptr<PvPStatus> &challenge, const std::shared_ptr<GameUser> &user,
                                const QString &additionalContext = {}, const QString &currentState = {}) {
        missing("showChatScreen");
    }
    virtual void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore,
                                  bool scrollToBottom = false) {
        missing("updateChatScreen");
    }
    virtual void undoLastMessage() { missing("undoLastMessage"); }
    virtual void updateStatsScreen(const WeeklyStatsList &weeks) { missing("updateStatsScreen"); }

    // Pop-ups with a content of their own
    virtual void showNotSignedWithFBPopUp(const QString &type = {}, Callback onClosed = {}) {
        missing("showNotSignedWithFBPopUp");
    }
    virtual void showSocialFeaturePopUp(const QString &type, bool isSignedOnFacebook, const QJsonObject &data = {},
                                        Callback onClosed = {}) {
        missing("showSocialFeaturePopUp");
    }
    virtual void showInviteFriendPopUp() { missing("showInviteFriendPopUp"); }
    virtual void showEmailActionPopUp() { missing("showEmailActionPopUp"); }
    virtual void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) {
        missing("showDeleteUserConfirmationPopUp");
    }
    virtual void showTooManyChallengesVipPopUp() { missing("showTooManyChallengesVipPopUp"); }
    virtual void showTooManyChallengesPopUp() { missing("showTooManyChallengesPopUp"); }
    virtual void showTooManyRandomChallengesPopUp() { missing("showTooManyRandomChallengesPopUp"); }
    virtual void showBonusPopUp(const QString &type = {}, int amount = 0) { missing("showBonusPopUp"); }
    virtual void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) {
        missing("showInfoChatMessageEnabledInPopup");
    }
    virtual void showInfoBannedUserPopup() { missing("showInfoBannedUserPopup"); }
    virtual void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) {
        missing("showUserPowerUpConfirmationPopup");
    }

    // Sharing, trailers, showtimes
    virtual void showScreenshotPublishOptions(const ScreenshotData &data) { missing("showScreenshotPublishOptions"); }
    virtual void showScreenshotPublishFacebook(const ScreenshotData &data) { missing("showScreenshotPublishFacebook"); }
    virtual void showScreenshotPublishTwitter(const ScreenshotData &data) { missing("showScreenshotPublishTwitter"); }
    virtual void showScreenshotPublishInstagram(const ScreenshotData &data) {
        missing("showScreenshotPublishInstagram");
    }
    virtual void showHighScorePublishPopup(const QString &media, const ScreenshotData &data) {
        missing("showHighScorePublishPopup");
    }
    virtual void showYouTubePopUp(const std::shared_ptr<Movie> &movie, Callback onClosed) {
        missing("showYouTubePopUp");
    }
    virtual void showFandangoInfo(const std::shared_ptr<Movie> &movie, const FandangoMovie &showtimes) {
        missing("showFandangoInfo");
    }

protected:
    // Tells the player, or a test, that this operation has no screen yet.
    virtual void missing(const char *operation) = 0;
};
