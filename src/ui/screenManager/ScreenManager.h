#pragma once
#include "logic/IScreenManager.h"
#include "ui/screenManager/Banner.h"
#include "ui/screens/UnstackableScreen.h"

#include <deque>
#include <variant>

// Owns all that fills the display: the screen that shows, those under it, one pop-up, the loading screen and the
// notifications. Each area of the game adds its operations in a class of its own beside this one.
class ScreenManager : public IScreenManager {
public:
    // With all areas. Its layers lie beneath what is on the stage already.
    static std::shared_ptr<ScreenManager> create(Node &stage);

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

    void showPreviousScreen() override;
    void removePopup() override;
    void removeOpenPopup() override;
    void showOneButtonPopup(const OneButtonPopup &popup) override;
    void showTwoButtonPopup(const TwoButtonPopup &popup) override;
    void showNativePopup(const TwoButtonPopup &popup) override;
    void showLoadingScreen() override;
    void removeLoadingScreen() override;
    bool isLoading() const override { return _loadingScreen != nullptr; }
    bool isPlayScreen() const override { return isCurrent(Screen::Kind::Home); }
    bool isCovered() const override { return _currentPopUp || _loadingScreen; }
    bool canDisplayReferralScreen() const override { return isPlayScreen(); }
    bool isQuizScreen() const override { return isCurrent(Screen::Kind::Quiz); }
    bool isChatScreen() const override { return isCurrent(Screen::Kind::Chat); }
    bool shouldDisplayBanner() const override;

protected:
    using ScreenPtr = std::shared_ptr<Screen>;

    explicit ScreenManager(Node &stage);

    // For one that was made elsewhere.
    void setCurrentScreen(const ScreenPtr &screen, bool keepPreviousScreen = false);

    void emptyPreviousScreens() { _previousScreens.clear(); }
    // After a change of what shows: the dark ground of pop-ups, the banner, and notifications that have waited for
    // room.
    void update();
    // Shows it once those before it have gone and the screen has room for it.
    void queueNotification(const NodePtr &notification);

private:
    struct UnstackableScreenData {
        ScreenClass screenClass;
        std::any data;
    };

    template <class T, class... Args> std::shared_ptr<T> show(bool keepPreviousScreen, Args &&...args) {
        const auto screen = std::make_shared<T>(std::forward<Args>(args)...);
        setCurrentScreen(screen, keepPreviousScreen);
        return screen;
    }
    void addPreviousScreen(const ScreenPtr &screen);
    bool isCurrent(Screen::Kind kind) const { return _currentScreen && _currentScreen->kind() == kind; }
    void setCurrentPopUp(const NodePtr &popup);
    void showNextNotification();

    const NodePtr _screenLayer = std::make_shared<Node>(), _overlayLayer = std::make_shared<Node>(),
                  _loadingScreenLayer = std::make_shared<Node>(), _popupLayer = std::make_shared<Node>(),
                  _notificationLayer = std::make_shared<Node>();
    ScreenPtr _currentScreen;
    std::vector<std::variant<ScreenPtr, UnstackableScreenData>> _previousScreens; // the last is the next one back
    NodePtr _currentPopUp, _loadingScreen;
    std::deque<NodePtr> _notificationQueue;
    Banner _banner{[this] { return shouldDisplayBanner(); }};
};
