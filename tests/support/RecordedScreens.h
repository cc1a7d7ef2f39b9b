/*
 * Takes the place of the game's screens in a test: the logic calls it through `IScreenManager`,
 * and what it asked for can be read afterwards from one list, `shown`. Calls that open a screen or
 * pop-up as a rule add their own method name; updates and removals as a rule do nothing. Questions
 * about the display are answered with false, so the logic finds itself on no screen in particular.
 * Arguments are dropped and callbacks are not run, so nothing goes on by itself after a pop-up.
 */
#pragma once
#include "logic/IScreenManager.h"

// Shows nothing, but writes down which screens and pop-ups it is asked for. A test overrides what its player gets to
// see, and what there is a need to answer.
struct RecordedScreens : IScreenManager {
    // In the order of the calls, with repeats: two calls of `showShopScreen` leave two entries.
    // Nothing here empties it, so a test that looks at one step alone has to clear it first.
    QStringList shown;

    // Whatever is current
    void showPreviousScreen() override { shown << __func__; }
    // Takes nothing out of `shown`: after `showOneButtonPopup` and this call the entry of the
    // pop-up is still there.
    void removePopup() override {}
    void removeOpenPopup() override {}
    // `__func__` is the bare method name, so the entry tells that a pop-up was asked for, but not
    // with which words. A test that needs these, or wants a button pressed, overrides the method.
    // The entry is then missing unless the override adds it or calls this one.
    void showOneButtonPopup(const OneButtonPopup &) override { shown << __func__; }
    void showTwoButtonPopup(const TwoButtonPopup &) override { shown << __func__; }
    // Gets the same type as `showTwoButtonPopup`; only the name in the list tells the two apart.
    void showNativePopup(const TwoButtonPopup &) override { shown << __func__; }
    void showLoadingScreen() override { shown << __func__; }
    void removeLoadingScreen() override {}
    // Fixed, not worked out from the calls: it stays false even between `showLoadingScreen` and
    // `removeLoadingScreen`.
    bool isLoading() const override { return false; }
    bool isPlayScreen() const override { return false; }
    bool isCovered() const override { return false; }
    // Goes through the virtual `isPlayScreen`, so a test that overrides that one to say true gets
    // true here as well.
    bool canDisplayReferralScreen() const override { return isPlayScreen(); }
    bool isQuizScreen() const override { return false; }
    bool isChatScreen() const override { return false; }
    bool shouldDisplayBanner() const override { return false; }

    // Achievements
    void showAchievements(bool) override { shown << __func__; }
    // Leaves no entry, unlike `showAchievements` before it.
    void showAchievementsList(const std::vector<JsonReader> &) override {}
    void queueAchievementNotification(const QString &, const QString &) override { shown << __func__; }

    // Chat
    void showChatScreen(const std::shared_ptr<PvPStatus> &, const std::shared_ptr<GameUser> &, const QString &,
                        const QString &) override {
        shown << __func__;
    }
    void updateChatScreen(const std::vector<LumoMessage *> &, bool, bool) override {}
    // False whatever the message is; a test of what follows on true has to override it.
    bool undoLastMessage(const QString &, const QString &, bool) override { return false; }
    bool updateStatsScreen(const WeeklyStatsList &) override { return false; }
    void showNudgePopup(const QString &, const std::vector<PresetMessage> &) override { shown << __func__; }
    void showInfoChatMessageEnabledInPopup(const QString &, int, int) override { shown << __func__; }
    void showInfoBannedUserPopup() override { shown << __func__; }
    // Neither callback is run or kept, so what hangs on the player's choice does not happen unless
    // a test overrides this and calls one of them.
    void showUserPowerUpConfirmationPopup(const QString &, Callback, Callback) override { shown << __func__; }

    // Home list
    void showPlayScreen(const ChallengeList &) override { shown << __func__; }
    // The only refresh of the home list that is written down; the others leave nothing.
    void refreshPlayScreen(const ChallengeList &) override { shown << __func__; }
    void refreshQuizList(const ChallengeList &) override {}
    void refreshCrossPromoCount(int) override {}
    // Named like a screen, but leaves no entry to look for.
    void showPvpListPullToRefresh() override {}
    void refreshFriendsList(const FriendList &) override {}
    void refreshDisplayedFriends(const std::vector<LumoUser *> &) override {}
    void refreshPvpListAfterNudge(const QStringList &) override {}
    void updateTrayVisibility() override {}
    void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &) override { shown << __func__; }
    void showBonusPopUp(const QString &, int) override { shown << __func__; }

    // Between two quizzes
    void showInterstitial(const Interstitial &) override { shown << __func__; }
    void showPlaylistInterstitial(const PlaylistInterstitial &) override { shown << __func__; }
    void showStandaloneVipInterstitial() override { shown << __func__; }

    // People
    void showCreateGameScreen(bool) override { shown << __func__; }
    void showEmailInputScreen() override { shown << __func__; }
    void showLocalMatchScreen(const PeerList &) override { shown << __func__; }
    void updateLocalMatchScreen() override {}
    void showFriendListScreen() override { shown << __func__; }
    void showLumoFriendsListScreen() override { shown << __func__; }
    void showSocialFeaturesFriendListScreen() override { shown << __func__; }
    void updateFriendsList(const FriendList &, FriendCallback, Callback) override {}
    void updateLumoFriendsList() override {}
    // The function is not called, so code that goes on with a `FacebookInvitation` stops here
    // unless a test hands one in.
    void showInviteFacebookFriendsListScreenWithCallback(const QStringList &,
                                                         std::function<void(const FacebookInvitation &)>,
                                                         int) override {
        shown << __func__;
    }
    void showInviteFriendPopUp() override { shown << __func__; }
    void showTooManyChallengesVipPopUp() override { shown << __func__; }
    void showTooManyChallengesPopUp() override { shown << __func__; }
    void showTooManyRandomChallengesPopUp() override { shown << __func__; }
    void showNoPictureExplanationPopUp() override { shown << __func__; }

    // A turn
    void showSelectGenreScreen() override { shown << __func__; }
    void showSelectGenreTutorialScreen() override { shown << __func__; }
    void showQuizLoadingScreen(bool) override { shown << __func__; }
    void updateLoadingScreenQuizData(const LoadingScreenData &) override {}
    void freezeQuizLoadingScreen() override {}
    void updateLoadingScreenCounter() override {}
    void displayFakeLoadingAnimation() override {}
    // The quiz is not kept: it lives only as long as others hold it.
    void showQuizScreen(const std::shared_ptr<QuizManager> &) override { shown << __func__; }
    void updateQuizScreen(const std::shared_ptr<QuizManager> &) override {}
    // This call and the three after it leave no entry, so `shown` tells nothing of the answers
    // between `showQuizScreen` and `showResultScreen`.
    void showRollingAnimation() override {}
    void showOpponentAnswerPosition() override {}
    void showAnswersScreen(int) override {}
    void toggleCurrentSongUI(bool) override {}
    void showResultScreen(const std::shared_ptr<QuizManager> &, const std::shared_ptr<NewHighscore> &, bool,
                          bool) override {
        shown << __func__;
    }
    void showResetWeeklyScoreAnimation(const ChallengeList &, bool) override { shown << __func__; }
    // Only the start of the animation is in the list, not its end.
    void hideResetWeeklyScoreAnimation(const ChallengeList &) override {}

    // Profiles
    void showProfileScreen(const ProfileId &, const std::shared_ptr<PvPStatus> &) override { shown << __func__; }
    void updateProfileScreen(const Profile &) override {}
    void showEditProfileScreen(const Profile &, const std::shared_ptr<GameUser> &) override { shown << __func__; }
    void showProfileBigPicture(const QString &) override { shown << __func__; }
    void showCurrentOpponentsScreen(const Profile &) override { shown << __func__; }
    void updateOpponentListScreen(const std::map<QString, JsonReader> &) override {}
    void showLikedSongScreen(const Profile &) override { shown << __func__; }
    void updateLikedSongScreen() override {}
    void showOwnedPlaylistsScreen(const Profile &) override { shown << __func__; }
    void showBestMatchesScreen(const OpponentList &, int) override { shown << __func__; }
    void updateBestMatchesList(const OpponentList &, const OpponentList &) override {}
    void showNewChallengeDetailsScreen(const OpponentList &, const ChallengeList &, bool) override {
        shown << __func__;
    }
    // Whether a message was sent or failed cannot be told from `shown`; a test that has to know
    // overrides both calls.
    void showSendMessageSuccess() override {}
    void showSendMessageError() override {}

    // Settings
    void showSettingsScreen() override { shown << __func__; }
    void showAdvancedSettings(const AdvancedSettingsData &) override { shown << __func__; }
    void showAccountSettingsScreen(const std::shared_ptr<GameUser> &) override { shown << __func__; }
    void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &) override { shown << __func__; }
    void showSelectLocaleScreen() override { shown << __func__; }
    void showLinkedAccounts() override { shown << __func__; }
    void showLegalTermsScreen() override { shown << __func__; }

    // Sharing
    void showNotSignedWithFBPopUp(const QString &, Callback) override { shown << __func__; }
    // The callback is dropped here too, as in `showYouTubePopUp`.
    void showSocialFeaturePopUp(const QString &, bool, const std::shared_ptr<const Movie> &, Callback) override {
        shown << __func__;
    }
    void showScreenshotPublishOptions(const ScreenshotData &) override { shown << __func__; }
    void showScreenshotPublishFacebook(const ScreenshotData &) override { shown << __func__; }
    void showScreenshotPublishTwitter(const ScreenshotData &) override { shown << __func__; }
    void showScreenshotPublishInstagram(const ScreenshotData &) override { shown << __func__; }
    void showHighScorePublishPopup(const QString &, const ScreenshotData &) override { shown << __func__; }
    void showYouTubePopUp(const std::shared_ptr<const Movie> &, Callback) override { shown << __func__; }
    void showFandangoInfo(const std::shared_ptr<const Movie> &, const FandangoMovie &) override { shown << __func__; }

    // Shop
    void showShopScreen() override { shown << __func__; }
    void showCashScreen() override { shown << __func__; }
    void showGenreList() override { shown << __func__; }
    void showVipShop() override { shown << __func__; }
    void updatePowerUpList(const PowerUpOffers &) override {}
    void updateGenreList(const GenreList &, const QStringList &, bool) override {}
    // Putting up the wheel and removing it leave the list as it was.
    void showGenreLoadingWheel() override {}
    void removeGenreLoadingWheel() override {}
    // Makes no entry, though `showGenreList` does.
    void showGenreListAtLocale(const QStringList &) override {}
    void showPlaylistRegionScreen() override { shown << __func__; }
    void showPlaylistInfo(const QString &, const QString &, bool) override { shown << __func__; }
    void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &) override {}
    void updatePlaylistInfoWithSongs(const MovieList &, bool) override {}
    // A purchase leaves no trace here; look for it in the user's playlists or override this.
    void hasBoughtPlaylist(const std::shared_ptr<Genre> &) override {}
    void showVipIntroduction() override { shown << __func__; }
    void showVipExtendedPopUp() override { shown << __func__; }
    void showFreeCoinsPopUp() override { shown << __func__; }

    // Welcome
    void showSignupScreen(const QString &) override { shown << __func__; }
    void showSignupWithEmailScreen(const QString &) override { shown << __func__; }
    // This call and the three after it make no entry, while the two sign-up screens above do. A
    // test about a returning user or a failed login has to override them to see anything.
    void showReturningUser(const QString &, bool) override {}
    void onWelcomeScreenError(const QString &) override {}
    void showCreateUserWithFacebook(const QString &) override {}
    void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &) override {}
    void showTermsOfUseOrPrivacyPolicyScreen(const QString &) override { shown << __func__; }
    void showPermissionRefusedScreen() override {}
    void showEmailActionPopUp() override { shown << __func__; }
};
