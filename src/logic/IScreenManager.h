#pragma once
#include "logic/Popups.h"
#include "logic/records/Lists.h"
#include "platform/data/JsonReader.h"

struct AdvancedSettingsData;
struct FandangoMovie;
struct Interstitial;
struct LoadingScreenData;
struct NewHighscore;
struct PlaylistInterstitial;
struct ScreenshotData;
class GameUser;
class LumoMessage;
class LumoPotentialAccount;
class LumoUser;
class QuizManager;

// Shows everything that fills the display. Controllers call it with plain records and never hold a screen.
//
// An operation shows a screen on top of the current one, to which "back" returns; puts one in its place; shows a
// pop-up; or hands something to the current screen if that is the one it is meant for, and else does nothing.
// What would show a screen that does not exist yet says so by `comingSoon`.
class IScreenManager {
public:
    virtual ~IScreenManager() = default;

    // Whatever is current
    virtual void showPreviousScreen() { comingSoon("showPreviousScreen"); }
    virtual void removePopup() {}
    virtual void showOneButtonPopup(const OneButtonPopup &popup) { comingSoon("showOneButtonPopup"); }
    virtual void showTwoButtonPopup(const TwoButtonPopup &popup) { comingSoon("showTwoButtonPopup"); }
    virtual void showNativePopup(const TwoButtonPopup &popup) { comingSoon("showNativePopup"); }
    virtual void showLoadingScreen() { comingSoon("showLoadingScreen"); }
    virtual void removeLoadingScreen() {}
    virtual void queueAchievementNotification(const QString &name, const QString &imageUrl) {
        comingSoon("queueAchievementNotification");
    }
    virtual bool isPlayScreen() const { return false; }
    virtual bool canDisplayReferralScreen() const { return isPlayScreen(); }
    virtual bool isQuizScreen() const { return false; }
    virtual bool isChatScreen() const { return false; }
    virtual bool shouldDisplayBanner() const { return false; }

    // Welcome, sign-up and log-in
    virtual void showSignupScreen(const QString &currentLogin = {}) { comingSoon("showSignupScreen"); }
    virtual void showSignupWithEmailScreen(const QString &email) { comingSoon("showSignupWithEmailScreen"); }
    virtual void showReturningUser(const QString &suggestedEmail = {}, bool transitionFromRight = false) {}
    virtual void onWelcomeScreenError(const QString &errorType) {}
    virtual void showCreateUserWithFacebook(const QString &email) {}
    virtual void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &users) {}
    virtual void showTermsOfUseOrPrivacyPolicyScreen(const QString &url) {
        comingSoon("showTermsOfUseOrPrivacyPolicyScreen");
    }
    virtual void showPermissionRefusedScreen() {}

    // Home list
    virtual void showPlayScreen(const HomeLists &lists) { comingSoon("showPlayScreen"); }
    virtual void refreshPlayScreen(const HomeLists &lists) { comingSoon("refreshPlayScreen"); }
    virtual void refreshQuizList(const HomeLists &lists) {}
    virtual void refreshCrossPromoCount(int count) {}
    virtual void showPvpListPullToRefresh() {}
    virtual void refreshFriendsList(const FriendList &facebookFriends) {}
    virtual void refreshDisplayedFriends(const std::vector<LumoUser *> &friends) {}
    virtual void refreshPvpListAfterNudge(const QStringList &opponentIds) {}
    virtual void updateTrayVisibility() {}

    // Finding an opponent, friends
    virtual void showCreateGameScreen(bool showBestMatch) { comingSoon("showCreateGameScreen"); }
    virtual void showEmailInputScreen() { comingSoon("showEmailInputScreen"); }
    virtual void showLocalMatchScreen(const PeerList &foundPeers) { comingSoon("showLocalMatchScreen"); }
    virtual void updateLocalMatchScreen() {}
    virtual void showFriendListScreen() { comingSoon("showFriendListScreen"); }
    virtual void showLumoFriendsListScreen() { comingSoon("showLumoFriendsListScreen"); }
    virtual void showSocialFeaturesFriendListScreen() { comingSoon("showSocialFeaturesFriendListScreen"); }
    virtual void updateFriendsList(const FriendList &friends = {}, Callback onSelected = {}, Callback onClosed = {}) {}
    virtual void updateLumoFriendsList() {}
    virtual void showInviteFacebookFriendsListScreenWithCallback(const QStringList &filterOut,
                                                                 std::function<void(const QStringList &)> onInvited,
                                                                 int autoSelect = -1) {
        comingSoon("showInviteFacebookFriendsListScreenWithCallback");
    }

    // Playing a quiz
    virtual void showSelectGenreScreen() { comingSoon("showSelectGenreScreen"); }
    virtual void showSelectGenreTutorialScreen() { comingSoon("showSelectGenreTutorialScreen"); }
    virtual void showQuizLoadingScreen(bool isQuizDataReady) { comingSoon("showQuizLoadingScreen"); }
    virtual void updateLoadingScreenQuizData(const LoadingScreenData &data) {}
    virtual void freezeQuizLoadingScreen() {}
    virtual void updateLoadingScreenCounter() {}
    virtual void displayFakeLoadingAnimation() {}
    virtual void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) { comingSoon("showQuizScreen"); }
    virtual void updateQuizScreen(const std::shared_ptr<QuizManager> &quiz) {}
    virtual void showRollingAnimation() {}
    virtual void showOpponentAnswerPosition() {}
    virtual void showAnswersScreen(int position) {}
    virtual void toggleCurrentSongUI(bool stop) {}

    // After a quiz
    virtual void showResultScreen(const std::shared_ptr<QuizManager> &quiz,
                                  const std::shared_ptr<NewHighscore> &newHighscore, bool isChatFiltered,
                                  bool waitForLoadingDone) {
        comingSoon("showResultScreen");
    }
    virtual void showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) {
        comingSoon("showResetWeeklyScoreAnimation");
    }
    virtual void hideResetWeeklyScoreAnimation(const HomeLists &lists) {}
    // Between two quizzes. Pages that are not there are not chosen.
    virtual bool hasInterstitial(const QString &id) const { return false; }
    virtual void showInterstitial(const Interstitial &interstitial) { comingSoon("showInterstitial"); }
    virtual void showPlaylistInterstitial(const PlaylistInterstitial &interstitial) {
        comingSoon("showPlaylistInterstitial");
    }
    virtual void showStandaloneVipInterstitial() { comingSoon("showStandaloneVipInterstitial"); }

    // Shop: each switches a shop that is open to its tab
    virtual void showShopScreen() { comingSoon("showShopScreen"); }
    virtual void showCashScreen() { comingSoon("showCashScreen"); }
    virtual void showGenreList() { comingSoon("showGenreList"); }
    virtual void showVipShop() { comingSoon("showVipShop"); }
    virtual void updatePowerUpList(const PowerUpOffers &powerUps) {}
    virtual void updateGenreList(const GenreList &genres = {}, const QStringList &availableLocales = {},
                                 bool shouldAskToStartQuizAfterPurchase = true) {}
    virtual void showGenreLoadingWheel() {}
    virtual void removeGenreLoadingWheel() {}
    virtual void showGenreListAtLocale(const QStringList &locales) {}
    virtual void showPlaylistRegionScreen() { comingSoon("showPlaylistRegionScreen"); }
    virtual void showPlaylistInfo(const QString &genreId, const QString &fromScreen,
                                  bool shouldAskToStartQuizAfterPurchase) {
        comingSoon("showPlaylistInfo");
    }
    virtual void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &genre) {}
    virtual void updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) {}
    virtual void hasBoughtPlaylist(const std::shared_ptr<Genre> &genre) {}

    // Settings, account, achievements
    virtual void showSettingsScreen() { comingSoon("showSettingsScreen"); }
    virtual void showAdvancedSettings(const AdvancedSettingsData &data) { comingSoon("showAdvancedSettings"); }
    virtual void showAccountSettingsScreen(const std::shared_ptr<GameUser> &user) {
        comingSoon("showAccountSettingsScreen");
    }
    virtual void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &user) {
        comingSoon("showAccountSettingsFBScreen");
    }
    virtual void showSelectLocaleScreen() { comingSoon("showSelectLocaleScreen"); }
    virtual void showLinkedAccounts() { comingSoon("showLinkedAccounts"); }
    virtual void showLegalTermsScreen() { comingSoon("showLegalTermsScreen"); }
    virtual void showAchievements(bool isOwnProfile = true) { comingSoon("showAchievements"); }
    virtual void showAchievementsList(const std::vector<JsonReader> &achievements) {}

    // Chat
    virtual void showChatScreen(const std::shared_ptr<PvPStatus> &challenge, const std::shared_ptr<GameUser> &user,
                                const QString &additionalContext = {}, const QString &currentState = {}) {
        comingSoon("showChatScreen");
    }
    virtual void updateChatScreen(const std::vector<LumoMessage *> &messages, bool hasMore,
                                  bool scrollToBottom = false) {}
    virtual void undoLastMessage() {}
    virtual void updateStatsScreen(const WeeklyStatsList &weeks) {}

    // Pop-ups with a content of their own
    virtual void showNotSignedWithFBPopUp(const QString &type = {}, Callback onClosed = {}) {
        comingSoon("showNotSignedWithFBPopUp");
    }
    virtual void showSocialFeaturePopUp(const QString &type, bool isSignedOnFacebook, const QJsonObject &data = {},
                                        Callback onClosed = {}) {
        comingSoon("showSocialFeaturePopUp");
    }
    virtual void showInviteFriendPopUp() { comingSoon("showInviteFriendPopUp"); }
    virtual void showEmailActionPopUp() { comingSoon("showEmailActionPopUp"); }
    virtual void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) {
        comingSoon("showDeleteUserConfirmationPopUp");
    }
    virtual void showTooManyChallengesVipPopUp() { comingSoon("showTooManyChallengesVipPopUp"); }
    virtual void showTooManyChallengesPopUp() { comingSoon("showTooManyChallengesPopUp"); }
    virtual void showTooManyRandomChallengesPopUp() { comingSoon("showTooManyRandomChallengesPopUp"); }
    virtual void showBonusPopUp(const QString &type = {}, int amount = 0) { comingSoon("showBonusPopUp"); }
    virtual void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) {
        comingSoon("showInfoChatMessageEnabledInPopup");
    }
    virtual void showInfoBannedUserPopup() { comingSoon("showInfoBannedUserPopup"); }
    virtual void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) {
        comingSoon("showUserPowerUpConfirmationPopup");
    }

    // Sharing, trailers, showtimes
    virtual void showScreenshotPublishOptions(const ScreenshotData &data) {
        comingSoon("showScreenshotPublishOptions");
    }
    virtual void showScreenshotPublishFacebook(const ScreenshotData &data) {
        comingSoon("showScreenshotPublishFacebook");
    }
    virtual void showScreenshotPublishTwitter(const ScreenshotData &data) {
        comingSoon("showScreenshotPublishTwitter");
    }
    virtual void showScreenshotPublishInstagram(const ScreenshotData &data) {
        comingSoon("showScreenshotPublishInstagram");
    }
    virtual void showHighScorePublishPopup(const QString &media, const ScreenshotData &data) {
        comingSoon("showHighScorePublishPopup");
    }
    virtual void showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) {
        comingSoon("showYouTubePopUp");
    }
    virtual void showFandangoInfo(const std::shared_ptr<Movie> &movie, const FandangoMovie &showtimes) {
        comingSoon("showFandangoInfo");
    }

    // A short notice in place of what the game can't do yet, which is named for the log and for tests.
    virtual void comingSoon(const char *what) = 0;
};
