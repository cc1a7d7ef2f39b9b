// Sits inside the program and plays it, see `run` beside this file. The program knows nothing of her.
#include "logic/chat/chatWith.h"
#include "logic/controller/ProfileController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/GameUser.h"
#include "logic/IScreenManager.h"
#include "logic/proxy/SessionProxy.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "main/AutoPlayer.h"
#include "platform/World.h"
#include "program/MouseAndKeys.h"

#include <iostream>
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QTimer>

namespace {

// Each evening is one straight run of steps. A step acts through `_hands` or `_player` and then
// waits for something on the display or in `Game`, so the next one may rely on it. A failure is
// thrown and ends the evening in `play`.
class Ann {
public:
    Ann() { _sinceStart.start(); }

    void playTheFirstEvening() {
        _player.await("emailButton");
        tell("The welcome page");
        signUp("ann@x.org");
        tell("Signed up and on the home list");
        _player.playUntil(AutoPlayer::isQuestionOpen);
        tell("The first question");
        _player.playUntil([this] { return _player.reach("nextButton"); });
        tell("The result");
        _player.playUntil([this] { return _player.reach("FACEBOOK_INTERSTITIAL_TITLE"); }, "homeButton");
        tell("A page between two quizzes");
        connectWithFacebook();
        awaitOneGame();
        buyAPlaylist();
        talk();
    }

    // Signs nobody up at first, so an earlier run must have left Ann logged in on this device,
    // with one game in her list.
    void comeBack() {
        _player.waitUntil(isHome);
        awaitOneGame();
        tell("Back on the home list");
        // Taken before `logOut`, which waits until there is no user to ask any more.
        const QString ann = Game::instance().getUserId();
        logOut();
        insist({"tapHere", "loginButton"}, [this] { return _player.reach("passwordTextField"); });
        _hands.type(_player.await("emailTextField"), "ann@x.org");
        _hands.type(_player.await("passwordTextField"), "secret");
        insist({"button", "noButton", "goButton"}, isHome); // the mail of the sign-up may still wait to be read
        awaitOneGame();
        tell("Logged in by e-mail");
        if (Game::instance().getUserId() != ann)
            throw std::runtime_error("Ann is somebody else now");
        logOut();
        signUp("bob.day@x.org");
        tell("Bob plays on the same device");
        // For Bob there is no `awaitOneGame`: his list has to be empty, as a game in it would be
        // left over from Ann.
        if (Game::instance().getUserId() == ann || !Game::instance().session.pvpStatusArray->empty())
            throw std::runtime_error("Bob has what is Ann's");
    }

    void leave() { _hands.close(); }

private:
    // The address is typed once, between the two rounds of taps. `type` adds to what the field
    // says already, so typing inside `insist` could write it twice.
    void signUp(const QString &email) {
        insist({"tapHere", "emailButton"}, [this] { return _player.reach("emailTextfield"); });
        _hands.type(_player.await("emailTextfield"), email);
        insist({"button", "YES_BTN", "goButton"}, isHome);
    }
    void logOut() {
        Game::instance().settingsController->showAccountSettingsScreen();
        insist({"logOutBtn", "yesButton", "button"}, [] { return !Game::instance().getUser(); });
    }
    // Taps whatever of these can be reached, again and again: answers may be lost.
    void insist(const QByteArrayList &ways, const std::function<bool()> &isReached) {
        _player.waitUntil([&] {
            // Asked before each tap, so nothing is tapped once the goal is reached.
            if (isReached())
                return true;
            // The order is a ranking, with one tap a round. With "tapHere" and "emailButton" both
            // in reach, only "tapHere" is tapped; the other has its turn in a round where
            // "tapHere" is gone. Nodes are looked up anew each time, as a tap may change the page.
            for (const QByteArray &way : ways)
                if (const Node *const node = _player.reach(way)) {
                    _hands.tap(*node);
                    break;
                }
            return false;
        });
    }
    // The page offers coins for it.
    void connectWithFacebook() {
        const int coins = Game::instance().getUser()->cash();
        _player.choose("button");
        _player.waitUntil([&] {
            // In every round, because the window may open late; without one this does nothing.
            _hands.agree();
            return Game::instance().getUser()->cash() > coins;
        });
        tell("Connected with Facebook");
        _player.playUntil(isHome, "button");
    }
    // The first in the shop.
    void buyAPlaylist() {
        // Counts anew at each call, while `owned` keeps the number from before the purchase.
        const auto count = [] { return Game::instance().getUser()->getGenres().size(); };
        const auto owned = count();
        Game::instance().shopController->showGenreList();
        _player.waitUntil([this] {
            if (const Node *const price = _player.reach("priceButton")) // once more when the list was just filled anew
                _hands.tap(*price);
            return _player.reach("purchaseButton") != nullptr;
        });
        _player.choose("purchaseButton");
        _player.choose("yesButton");
        _player.waitUntil([&] { return count() > owned; });
        tell("A playlist of her own");
        Game::instance().goBackToMenu();
        _player.waitUntil(isHome);
        tell("Home once more");
    }
    // With the rival, whose answer comes by itself.
    void talk() {
        // `front` needs a game in the list; `awaitOneGame` has seen to that earlier in the
        // evening.
        const QString rival = Game::instance().session.pvpStatusArray->front()->opponentId;
        _player.choose("friendsPicture");
        _hands.type(_player.await("ChatTextInput"), "Who has the popcorn?");
        _hands.pressKey(Qt::Key_Return);
        // Ann's own message may be the latest at first, and the chat or its message may not be
        // there yet, so all three are checked.
        _player.waitUntil([&] {
            const LumoChat *chat = chatWith(rival);
            return chat && chat->latestMessage() && chat->latestMessage()->sender()->id() == rival;
        });
        tell("The rival has answered");
        Game::instance().profileController->showProfileFromId(rival);
        _player.await("statsButton");
        tell("The profile of the rival");
        _player.choose("backButton");
        _hands.wait(1000); // a hurried second tap does nothing
        _player.choose("backButton");
        _player.waitUntil(isHome);
    }

    static bool isHome() {
        const Game *const game = World::current().find<Game>(); // none before the first frame
        return game && game->screenManager->isPlayScreen();
    }
    void awaitOneGame() {
        _player.waitUntil([] { return Game::instance().session.pvpStatusArray->size() == 1; });
    }
    // Also a check: `_hands.wait` throws when a key such as `YES_BTN` stands on the display in
    // place of its text.
    void tell(const char *what) {
        _hands.wait(1000); // until it has come to rest
        _hands.savePicture(what);
        // The whole division cuts to tenths: 12345 ms become 123, then 12.3 s.
        std::cout << double(_sinceStart.elapsed() / 100) / 10 << " s: " << what << std::endl;
    }

    // For one step, in milliseconds. In a slow network several answers in a row may be lost.
    static double patience() { return qEnvironmentVariable("NETWORK") == "slow" ? 400'000 : 120'000; }

    // Has to stay above `_player`, which is given it while the members are set up in this order.
    MouseAndKeys _hands;
    AutoPlayer _player{_hands, patience()};
    QElapsedTimer _sinceStart;
};

// Once the program's window is open.
void play() {
    // A timer calls this from Qt's event loop, through which no exception may pass. So it is
    // caught here and becomes the exit code 1.
    try {
        Ann ann;
        if (qEnvironmentVariable("ANN") == "comes back")
            ann.comeBack();
        else
            ann.playTheFirstEvening();
        ann.leave();
    } catch (const std::exception &error) {
        std::cerr << error.what() << std::endl;
        QCoreApplication::exit(1);
    }
}

void sitDown() {
    // The startup function runs while the application object is still being made. The timer puts
    // `play` off until events are handled.
    QTimer::singleShot(0, play);
}

} // namespace

Q_COREAPP_STARTUP_FUNCTION(sitDown)
