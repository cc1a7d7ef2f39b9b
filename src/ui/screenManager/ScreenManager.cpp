/*
 * Keeps what is on the stage: the current screen, at most one current pop-up, a loading overlay
 * and a queue of notifications, in layers of their own. Screens change through `setCurrentScreen`,
 * pop-ups through `setCurrentPopUp` and `removePopup`, and all of these lead to `update`, which
 * fits the overlay, the banner and the notifications to the new state. `_previousScreens` holds
 * the way back. Fields are changed before a node leaves the stage, because its removal can call
 * back into the manager.
 */
#include "ui/screenManager/ScreenManager.h"

#include "logic/controller/AchievementController.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/NativeAlertBridge.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/input/Keyboard.h"
#include "ui/popups/GeneralPopup.h"
#include "ui/screenManager/AchievementScreens.h"
#include "ui/screenManager/ChatScreens.h"
#include "ui/screenManager/HomeScreens.h"
#include "ui/screenManager/InterstitialScreens.h"
#include "ui/screenManager/PeopleScreens.h"
#include "ui/screenManager/ProfileScreens.h"
#include "ui/screenManager/QuizScreens.h"
#include "ui/screenManager/SettingsScreens.h"
#include "ui/screenManager/SharingScreens.h"
#include "ui/screenManager/ShopScreens.h"
#include "ui/screenManager/WelcomeScreens.h"
#include "ui/UIColor.h"
#include "ui/widgets/LoadingOverlay.h"
#include "util/UIUtils.h"

namespace {

// All areas share one screen manager, which is why each inherits it virtually.
class AllScreens final : public AchievementScreens,
                         public ChatScreens,
                         public HomeScreens,
                         public InterstitialScreens,
                         public PeopleScreens,
                         public ProfileScreens,
                         public QuizScreens,
                         public SettingsScreens,
                         public SharingScreens,
                         public ShopScreens,
                         public WelcomeScreens {
public:
    // A virtual base is constructed by the most derived class, so the stage is passed here and not
    // by the areas.
    explicit AllScreens(Node &stage)
        : ScreenManager(stage) {}
};

} // namespace

std::shared_ptr<ScreenManager> ScreenManager::create(Node &stage) {
    return std::make_shared<AllScreens>(stage);
}

ScreenManager::ScreenManager(Node &stage) {
    // The order of the list is the order of depth: screens at 0, the overlay at 1, up to
    // notifications at 4. So the overlay dims the screen but not the pop-up, and a notification
    // stays in sight above both.
    int place = 0;
    for (const NodePtr &layer : {_screenLayer, _overlayLayer, _loadingScreenLayer, _popupLayer, _notificationLayer})
        stage.add(layer, place++);
    const QRectF whole(0, 0, UIUtils::stageWidth(), UIUtils::stageHeight());
    // Drawn once for the whole stage. From here on only its visibility changes, in `update`.
    _overlayLayer->addNew<Shape>()->draw(rectangle(whole), UIColor::OVERLAY);
    _overlayLayer->visible = false;
    _screenLayer->on(Screen::BACK, [this] { showPreviousScreen(); });
}

void ScreenManager::setCurrentScreen(const ScreenPtr &screen, bool keepPreviousScreen) {
    // It leaves last: whoever waits for its answer is told then, and may show the next thing at once.
    const NodePtr dropped = std::exchange(_currentPopUp, nullptr);
    // Both fields hold the new state before anyone is told, so a call that comes back from here
    // sees the new screen and no pop-up.
    const ScreenPtr last = std::exchange(_currentScreen, screen);
    if (Game *const game = World::current().find<Game>())
        game->onScreenChanged();
    removeLoadingScreen();
    if (last) {
        // Recorded while the old screen is still on the stage, since an unstackable one is asked
        // for its data here.
        if (keepPreviousScreen)
            addPreviousScreen(last);
        last->removeFromParent();
    }
    _screenLayer->add(screen);
    // `removeLoadingScreen` has called this already, but before the new screen was on the stage.
    update();
    if (dropped)
        dropped->removeFromParent();
}

void ScreenManager::addPreviousScreen(const ScreenPtr &screen) {
    // An unstackable screen is not kept itself, only the means to build it again and its data. Any
    // other is kept alive whole and comes back as it was.
    if (const auto *const unstackable = dynamic_cast<UnstackableScreen *>(screen.get()))
        _previousScreens.push_back(UnstackableScreenData{unstackable->getClass(), unstackable->getData()});
    else
        _previousScreens.push_back(screen);
}

void ScreenManager::showPreviousScreen() {
    if (_previousScreens.empty())
        return;
    // Taken out before `pop_back`, which destroys the entry.
    const auto previous = std::move(_previousScreens.back());
    _previousScreens.pop_back();
    if (const auto *const record = std::get_if<UnstackableScreenData>(&previous)) {
        const ScreenPtr screen = record->screenClass();
        // The new screen gets its old data before it goes on the stage.
        dynamic_cast<UnstackableScreen &>(*screen).renderWithData(record->data);
        return setCurrentScreen(screen);
    }
    const auto &screen = std::get<ScreenPtr>(previous);
    // The entry is already off the stack here, and the present screen stays until the controller
    // brings up another.
    if (screen->kind() == Screen::Kind::Quiz) // its films are gone: the turn is loaded again
        return Game::instance().quizController->startNewQuiz();
    setCurrentScreen(screen);
    // Home is the end of the way back: what still lies below it is dropped, so that the next back
    // key finds nothing.
    if (screen->kind() == Screen::Kind::Home) {
        emptyPreviousScreens();
        Game::instance().goBackToMenuWithRefreshIfNeeded();
    }
}

void ScreenManager::setCurrentPopUp(const NodePtr &popup) {
    Keyboard::instance().clearFocus(); // a soft keyboard would cover its buttons
    // Set before `removeLoadingScreen`, whose `update` shows the overlay only if there is a
    // current pop-up.
    const NodePtr dropped = std::exchange(_currentPopUp, popup);
    removeLoadingScreen();
    // A pop-up may leave by itself, and the manager then has to forget it. If another has taken
    // its place, the pointers differ and the new one stays. The handler keeps a bare pointer, for
    // comparison only: a shared one would make the pop-up own itself and never be freed.
    popup->on(Event::REMOVED, [this, shown = popup.get()] {
        if (_currentPopUp.get() == shown)
            removePopup();
    });
    _popupLayer->add(popup);
    if (dropped)
        dropped->removeFromParent();
}

void ScreenManager::removePopup() {
    // Cleared before the removal, so that the handler for `REMOVED` finds no match and does not
    // come back here. Without a pop-up only the update takes place.
    const NodePtr dropped = std::exchange(_currentPopUp, nullptr);
    update();
    if (dropped)
        dropped->removeFromParent();
}

void ScreenManager::removeOpenPopup() {
    // A sheet that is already closing is left to finish by itself. Anything else goes at once,
    // also a pop-up that is no sheet.
    const auto sheet = std::dynamic_pointer_cast<BottomSheet>(_currentPopUp);
    if (!sheet || !sheet->isClosing())
        removePopup();
}

void ScreenManager::showOneButtonPopup(const OneButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showTwoButtonPopup(const TwoButtonPopup &popup) {
    showPopUp<GeneralPopup>(popup);
}

void ScreenManager::showNativePopup(const TwoButtonPopup &popup) {
    NativeAlertBridge &bridge = NativeAlertBridge::instance();
    // Where the platform has no alert of its own, the same question comes as a pop-up of the game.
    if (!bridge.isAvailable())
        return showTwoButtonPopup(popup);
    // An empty label falls back to the usual word: with no `yesText`, the button gets the
    // translation of "YES_BTN".
    const auto label = [](const QString &text, const QString &usualKey) {
        return text.isEmpty() ? TranslationManager::getText(usualKey) : text;
    };
    bridge.alert(popup.title, popup.text, label(popup.yesText, "YES_BTN"), popup.onYes, label(popup.noText, "NO_BTN"),
                 popup.onNo);
}

void ScreenManager::showLoadingScreen() {
    // A second call keeps the overlay that is there. It starts below the header, which stays in
    // sight: on a stage 1000 high with a header of 100, it is 900 high and lies at 100.
    if (!_loadingScreen) {
        const double top = _currentScreen ? _currentScreen->headerHeight() : 0;
        _loadingScreen = _loadingScreenLayer->addNew<LoadingOverlay>(
            UIUtils::stageWidth(), UIUtils::stageHeight() - top, UIUtils::scaleRatio());
        _loadingScreen->y = top;
    }
    // Also done when the overlay was already up, since a pop-up may have opened over it.
    removePopup();
}

void ScreenManager::removeLoadingScreen() {
    _loadingScreen = nullptr;
    _loadingScreenLayer->removeChildren();
    update();
}

bool ScreenManager::shouldDisplayBanner() const {
    // Room is only on the play screen with nothing over it, and never in the premium edition.
    if (!isPlayScreen() || isCovered() || GameConstants::instance().isPremium)
        return false;
    // Looked up with `find`, as the display can change before there is a game. Without a game or a
    // user id there is no banner, nor for a VIP.
    const Game *const game = World::current().find<Game>();
    return game && !game->getUserId().isEmpty() && !game->isCurrentUserVip();
}

// Has to follow every change of screen, pop-up or loading overlay, as nothing here watches the
// fields. It may be called more often than needed: the banner acts only on a change, and a
// notification only if there is room.
void ScreenManager::update() {
    _overlayLayer->visible = bool(_currentPopUp);
    _banner.update();
    showNextNotification();
    if (Game *const game = World::current().find<Game>())
        game->homeNews.onDisplayChanged();
}

void ScreenManager::queueNotification(const NodePtr &notification) {
    _notificationQueue.push_back(notification);
    // Shown at once if nothing is in the way. Otherwise it waits for the one before it to leave,
    // or for an `update` that finds room.
    showNextNotification();
}

void ScreenManager::showNextNotification() {
    // Before the first screen there is nothing to disturb, which counts as room.
    const bool hasRoom = !_currentScreen || _currentScreen->hasRoomForNotifications();
    if (_notificationQueue.empty() || !_notificationLayer->children().empty() || !hasRoom)
        return;
    // One at a time, oldest first. With A and B queued, A is taken out and B waits; when A leaves,
    // B is tried next; when B leaves, the queue is empty and the achievements report their
    // progress instead.
    const NodePtr next = std::move(_notificationQueue.front());
    _notificationQueue.pop_front();
    next->on(Event::REMOVED, [this] {
        if (_notificationQueue.empty())
            return Game::instance().achievementController->reportProgress();
        showNextNotification();
    });
    _notificationLayer->add(next);
}
