#pragma once
#include "logic/FrameRateManager.h"
#include "logic/HomeNews.h"
#include "logic/managers/Services.h"
#include "logic/Popups.h"
#include "logic/proxy/MatchProxy.h"
#include "logic/proxy/OffersProxy.h"
#include "logic/proxy/ProfileProxy.h"
#include "logic/proxy/SessionProxy.h"
#include "logic/screens/ScreenAreas.h"
#include "logic/server/ServerCallManager.h"
#include "platform/World.h"
#include "util/Context.h"

class AccountController;
class AchievementController;
class ChatController;
class FacebookController;
class FriendsController;
class HomeRefresh;
class IScreenManager;
class InterstitialController;
class LocalRetentionController;
class MobileAuthController;
class MultiBarController;
class ProfileController;
class PvPController;
class QuizController;
class QuizManager;
class ScreenshotController;
class SessionController;
class SettingsController;
class ShareController;
class ShopController;
class SignInController;
class TutorialController;
class UserDataController;
class UserFlagsController;
class VastoraController;
class WeeklyTournamentController;

// The hub: whoever needs another part of the game finds it here. It lives as long as the program runs.
class Game final : public Services, public ScreenAreas, public IServerCallHost {
public:
    static constexpr auto VASTORA_APP_ID = "Trivella"; // of this game, at the platform

    static Game &instance();

    Game(std::shared_ptr<IScreenManager> screenManager, Services services, QString appVersion);
    ~Game() override;

    const std::shared_ptr<IScreenManager> screenManager;
    const QString appVersion;
    QString deviceToken; // for push notifications; empty until it comes
    ServerCallManager serverCallManager{*this};
    FrameRateManager frameRateManager; // rests until somebody calls its `init`

    // All that belongs to the signed-in player. A log-out puts empty ones in their place, so nobody holds on to them.
    SessionProxy session;
    OffersProxy offers;
    MatchProxy matchProxy;
    ProfileProxy profileProxy;
    std::shared_ptr<QuizManager> quizManager; // the round in play, or none
    // Ends with the log-out, or as somebody else logs in: for answers that mean nothing to the next player.
    Context ofPlayer;
    // Ends as another screen takes the place of the current one: for what an answer wants to show, or where it wants to
    // lead. What it brings goes into the data all the same.
    Context ofScreen;
    void onScreenChanged();
    // For what the player must be told on any account ...
    HomeNews homeNews{currentScreen};
    // ... and at once if the screen with this number still waits for it.
    void tell(int screen, Callback show);
    // Whoever keeps something else of the player forgets it now.
    Signal<> loggedOut;

    // The flows of the game
    const std::unique_ptr<AchievementController> achievementController;
    const std::unique_ptr<ChatController> chatController;
    const std::unique_ptr<InterstitialController> interstitialController;
    const std::unique_ptr<PvPController> pvpController;
    const std::unique_ptr<QuizController> quizController;
    const std::unique_ptr<ScreenshotController> screenshotController;
    const std::unique_ptr<SessionController> sessionController;
    const std::unique_ptr<UserDataController> userDataController;
    const std::unique_ptr<HomeRefresh> homeRefresh;
    const std::unique_ptr<SettingsController> settingsController;
    const std::unique_ptr<ShopController> shopController;
    const std::unique_ptr<WeeklyTournamentController> weeklyTournamentController;
    const std::unique_ptr<ProfileController> profileController;
    const std::unique_ptr<ShareController> shareController;
    const std::unique_ptr<UserFlagsController> userFlagsController;
    const std::unique_ptr<MultiBarController> multiBarController;
    const std::unique_ptr<VastoraController> vastoraController;
    const std::unique_ptr<LocalRetentionController> localRetentionController;
    const std::unique_ptr<TutorialController> tutorialController;
    const std::unique_ptr<SignInController> signInController;
    const std::unique_ptr<AccountController> accountController;
    const std::unique_ptr<FacebookController> facebookController;
    const std::unique_ptr<FriendsController> friendsController;
    const std::unique_ptr<MobileAuthController> mobileAuthController;

    // The player. Ids and addresses are empty while there is none.
    const std::shared_ptr<GameUser> &getUser() const { return session.user; }
    QString getUserId() const override { return session.user ? session.user->id : QString(); }
    QString getServerToken() const override;
    QString getUserFacebookId() const { return session.user ? session.user->facebookId : QString(); }
    QString getUserPictureUrl() const;
    static QString getProfilePictureUrlFromFacebookId(const QString &facebookId);
    bool isNewPlayer() const;
    bool isBeginnerPlayer() const; // with few challenges
    bool isCurrentUserVip() const;
    bool isCurrentUserOnline() const { return session.user && session.user->userOnlineStatusShown; }
    void logout();
    // Somebody else logs in while this player is signed in.
    void onReplaced();

    // Outside the game
    void goToAppStore() const;
    void sendUnblockRequest() const; // of a player whom the maker has banned
    static QString getDeviceType();
    // Sends a link to the game for phones.
    void sendMobileVersionEmail(const QString &email, ServerCallManager::Done done);
    void sendMobileVersionText(const QString &phoneNumber, ServerCallManager::Done done);
    void trackCampaignClick(int clicks, const QString &campaignId);

    // The home list. Without a player it becomes a log-out.
    void goBackToMenu();
    void goBackToMenuWithoutRefresh();
    void goBackToMenuWithRefreshIfNeeded();
    void refreshPlayScreen();

    // Without texts, the player reads that something went wrong.
    void showErrorPopup(const QString &title = {}, const QString &text = {}, Callback onButton = {});
    void showServerErrorPopup() override;
    void showNoInternetConnectionPopup() override;
    // Comes back until there is a connection, and goes on then.
    void askForConnection(Callback onConnected);
    int screenNumber() const override { return _screenNumber; }

    // What each version check brings.
    void onCheckVersion(const ServerCallManager::Version &version);
    // The player has come back to the game.
    void onFocusIn();
    // Of the round in play, or none.
    std::shared_ptr<PvPStatus> getCurrentPvPStatus() const;
    // A question waits while the player looks at something else.
    void toggleCurrentSong(bool stop);

    bool hasFacebookPublishPermissions() const;
    // The loading screen takes the place of a pop-up. Whoever shows by itself that something is on its way does
    // without.
    enum class WhileAsking { ShowLoading, LeaveScreen };
    // Calls `onGranted` at once when there is nothing to ask.
    void askFacebookPublishPermissionsIfNecessary(const QString &trackingRef, Callback onGranted, Callback onRefused,
                                                  bool force = false, WhileAsking meanwhile = WhileAsking::ShowLoading);

private:
    // Nothing that was known or asked for the player reaches the next one.
    void endPlayer();

    int _screenNumber = 0;
};
