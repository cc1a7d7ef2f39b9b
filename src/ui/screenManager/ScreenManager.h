#pragma once
#include "logic/IScreenManager.h"
#include "logic/records/PresetMessage.h"
#include "ui/screenManager/Banner.h"
#include "ui/screens/UnstackableScreen.h"

#include <deque>
#include <variant>

// Owns all that fills the display: the screen that shows, those under it, one pop-up, the loading screen and the
// notifications. The operations of each area of the game are in a file of their own beside this one.
class ScreenManager final : public IScreenManager {
public:
    // Its layers lie beneath what is on the stage already.
    explicit ScreenManager(Node &stage);

    // A new screen on top of the current one, to which "back" returns.
    template <class T, class... Args> std::shared_ptr<T> stackScreen(Args &&...args) {
        return show<T>(true, std::forward<Args>(args)...);
    }
    // A new screen in place of the current one.
    template <class T, class... Args> std::shared_ptr<T> replaceScreen(Args &&...args) {
        return show<T>(false, std::forward<Args>(args)...);
    }
    template <class T, class... Args> void showPopUp(Args &&...args) {
        setCurrentPopUp(std::make_shared<T>(std::forward<Args>(args)...));
    }
    // Calls the current screen if it is of this class: `forward(&ShopScreen::refreshPowerUp, packs)`.
    template <class T, class... Params, class... Args> void forward(void (T::*operation)(Params...), Args &&...args) {
        if (const auto screen = current<T>())
            ((*screen).*operation)(std::forward<Args>(args)...);
    }
    // The current screen if it is of this class, or none.
    template <class T> std::shared_ptr<T> current() const { return std::dynamic_pointer_cast<T>(_currentScreen); }

    // ScreenManager.cpp: whatever is current
    void showPreviousScreen() override;
    void removePopup() override;
    void showLoadingScreen() override;
    void removeLoadingScreen() override;
    bool isPlayScreen() const override { return isCurrent(Screen::Kind::Home); }
    bool isQuizScreen() const override { return isCurrent(Screen::Kind::Quiz); }
    bool isChatScreen() const override { return isCurrent(Screen::Kind::Chat); }
    bool shouldDisplayBanner() const override;

    // popups.cpp
    void showOneButtonPopup(const OneButtonPopup &popup) override;
    void showTwoButtonPopup(const TwoButtonPopup &popup) override;
    void showNativePopup(const TwoButtonPopup &popup) override;
    void comingSoon(const char *what) override;
    void showTooManyChallengesPopUp() override;
    void showTooManyChallengesVipPopUp() override;
    void showTooManyRandomChallengesPopUp() override;
    void showDeleteUserConfirmationPopUp(const std::shared_ptr<PvPStatus> &challenge) override;
    void showBonusPopUp(const QString &type, int amount) override;
    void showNotSignedWithFBPopUp(const QString &type, Callback onClosed) override;
    void showInviteFriendPopUp() override;
    void showEmailActionPopUp() override;
    void showInfoBannedUserPopup() override;
    void showInfoChatMessageEnabledInPopup(const QString &opponentName, int remaining, int target) override;
    void showUserPowerUpConfirmationPopup(const QString &opponentName, Callback onYes, Callback onNo) override;
    // Nothing in the game asks for these yet.
    void showNoPictureExplanationPopUp();
    void showNudgePopup(const QString &opponentId, const std::vector<PresetMessage> &messages);
    void showVipIntroduction();
    void showVipExtendedPopUp();
    void showFreeCoinsPopUp();

    // notifications.cpp
    void queueAchievementNotification(const QString &name, const QString &imageUrl) override;

    // signUp.cpp
    void showSignupScreen(const QString &currentLogin) override;
    void showSignupWithEmailScreen(const QString &email) override;
    void showReturningUser(const QString &suggestedEmail, bool transitionFromRight) override;
    void onWelcomeScreenError(const QString &errorType) override;
    void showCreateUserWithFacebook(const QString &email) override;
    void showPotentialAccountsScreen(const std::vector<LumoPotentialAccount *> &users) override;
    void showPermissionRefusedScreen() override;

    // home.cpp
    void showPlayScreen(const HomeLists &lists) override;
    void refreshPlayScreen(const HomeLists &lists) override;
    void refreshQuizList(const HomeLists &lists) override;
    void showPvpListPullToRefresh() override;
    void refreshFriendsList(const FriendList &facebookFriends) override;
    void refreshDisplayedFriends(const std::vector<LumoUser *> &friends) override;
    void refreshPvpListAfterNudge(const QStringList &opponentIds) override;
    void refreshCrossPromoCount(int count) override;
    void updateTrayVisibility() override;
    void showCreateGameScreen(bool showBestMatch) override;
    void showEmailInputScreen() override;

    // friends.cpp
    void showFriendListScreen() override;
    void showLumoFriendsListScreen() override;
    void updateFriendsList(const FriendList &friends, Callback onSelected, Callback onClosed) override;
    void updateLumoFriendsList() override;

    // pick.cpp
    void showSelectGenreScreen() override;
    void showSelectGenreTutorialScreen() override;

    // week.cpp
    void showResetWeeklyScoreAnimation(const ChallengeList &challenges, bool waitForData) override;
    void hideResetWeeklyScoreAnimation(const HomeLists &lists) override;

    // result.cpp
    void showResultScreen(const std::shared_ptr<QuizManager> &quiz, const std::shared_ptr<NewHighscore> &newHighscore,
                          bool isChatFiltered, bool waitForLoadingDone) override;
    void showYouTubePopUp(const std::shared_ptr<const Movie> &movie, Callback onClosed) override;

    // play.cpp
    void showQuizLoadingScreen(bool isQuizDataReady) override;
    void updateLoadingScreenQuizData(const LoadingScreenData &data) override;
    void freezeQuizLoadingScreen() override;
    void updateLoadingScreenCounter() override;
    void displayFakeLoadingAnimation() override;
    void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) override;
    void updateQuizScreen(const std::shared_ptr<QuizManager> &quiz) override;
    void showRollingAnimation() override;
    void showOpponentAnswerPosition() override;
    void showAnswersScreen(int position) override;
    void toggleCurrentSongUI(bool stop) override;

    // settings.cpp
    void showSettingsScreen() override;
    void showAccountSettingsScreen(const std::shared_ptr<GameUser> &user) override;
    void showAccountSettingsFBScreen(const std::shared_ptr<GameUser> &user) override;
    void showAdvancedSettings(const AdvancedSettingsData &data) override;
    void showSelectLocaleScreen() override;
    void showLegalTermsScreen() override;
    void showTermsOfUseOrPrivacyPolicyScreen(const QString &url) override;
    void showLinkedAccounts() override;
    void showAchievements(bool isOwnProfile) override;
    void showAchievementsList(const std::vector<JsonReader> &achievements) override;

    // shop.cpp
    void showShopScreen() override;
    void showCashScreen() override;
    void showGenreList() override;
    void showVipShop() override;
    void updatePowerUpList(const PowerUpOffers &packs) override;
    void updateGenreList(const GenreList &playlists, const QStringList &availableLocales,
                         bool shouldAskToStartQuizAfterPurchase) override;
    void showGenreLoadingWheel() override;
    void removeGenreLoadingWheel() override;
    void showGenreListAtLocale(const QStringList &locales) override;
    void showPlaylistRegionScreen() override;
    void showPlaylistInfo(const QString &playlistId, const QString &fromScreen,
                          bool shouldAskToStartQuizAfterPurchase) override;
    void updatePlaylistInfoWithDetails(const std::shared_ptr<Genre> &playlist) override;
    void updatePlaylistInfoWithSongs(const MovieList &songs, bool hasReachedEnd) override;
    void hasBoughtPlaylist(const std::shared_ptr<Genre> &playlist) override;

private:
    using ScreenPtr = std::shared_ptr<Screen>;
    struct UnstackableScreenData {
        ScreenClass screenClass;
        std::any data;
    };

    template <class T, class... Args> std::shared_ptr<T> show(bool keepPreviousScreen, Args &&...args) {
        const auto screen = std::make_shared<T>(std::forward<Args>(args)...);
        setCurrentScreen(screen, keepPreviousScreen);
        return screen;
    }
    void setCurrentScreen(const ScreenPtr &screen, bool keepPreviousScreen = false);
    void addPreviousScreen(const ScreenPtr &screen);
    void emptyPreviousScreens() { _previousScreens.clear(); }
    bool isCurrent(Screen::Kind kind) const { return _currentScreen && _currentScreen->kind() == kind; }

    void setCurrentPopUp(const NodePtr &popup);
    // What depends on all that shows: the dark ground of pop-ups, and the banner.
    void update();

    void queueNotification(const NodePtr &notification);
    void displayNotification(const NodePtr &notification);

    const NodePtr _screenLayer = std::make_shared<Node>(), _overlayLayer = std::make_shared<Node>(),
                  _loadingScreenLayer = std::make_shared<Node>(), _popupLayer = std::make_shared<Node>(),
                  _notificationLayer = std::make_shared<Node>();
    ScreenPtr _currentScreen;
    std::vector<std::variant<ScreenPtr, UnstackableScreenData>> _previousScreens; // the last is the next one back
    NodePtr _currentPopUp, _loadingScreen;
    std::deque<NodePtr> _notificationQueue;
    Banner _banner{[this] { return shouldDisplayBanner(); }};
};
