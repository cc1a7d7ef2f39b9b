/*
 * Shows a menu of ways to find an opponent and passes each tap to the controller in charge. The
 * constructor does all the work: it labels and wires every key first, then takes away those that
 * cannot be used here and closes the gap. What is available is therefore settled when the screen
 * is made.
 */
#include "ui/screens/home/CreateGameScreen.h"

#include "clips/Clips.h"
#include "logic/controller/FriendsController.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/bridges/MultiPeerBridge.h"
#include "platform/device/DeviceFacts.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

namespace {

// Only this edition of the system has what it takes.
bool canFindPlayersNearby() {
    return MultiPeerBridge::instance().isSupported() && DeviceFacts::instance().isiOS7();
}

} // namespace

CreateGameScreen::CreateGameScreen() {
    // The tap handlers outlive this constructor. They may still capture `game` by reference, since
    // it is itself a reference and leads them to the instance, not to a local variable.
    const Game &game = Game::instance();
    const auto clip = Clips::make("CreateGame");
    setTitle("CREATE_GAME_HEADER");
    fill(*clip, {{"textfield", "CREATE_GAME_TITLE"},
                 {"lumoButton.textfield", "LUMO_FRIENDS"},
                 {"randomButton.textfield", "RANDOM_BTN"},
                 {"iosConnectButton.textfield", "IOS_CONNECT_BTN"}});
    // Two translations share this label, so it is put together here instead of being filled by a
    // single key.
    write(*clip, "emailButton.textfield",
          TranslationManager::getText("EMAIL_BTN") + '/' + TranslationManager::getText("USERNAME_BTN"));
    onTap(*clip, {{"facebookButton", [&] { game.friendsController->showFriendList(); }},
                  {"lumoButton", [&] { game.friendsController->showLumoFriendsList(); }},
                  {"emailButton", [&] { game.settingsController->showEmailInputScreen(); }},
                  {"randomButton",
                   [&] {
                       game.quizController->selectGenre({{"random", 1}});
                   }},
                  {"iosConnectButton", [&] { game.pvpController->showLocalMatchScreen(); }}});

    if (!canFindPlayersNearby())
        clip->child("iosConnectButton")->removeFromParent();
    if (!GameConstants::instance().isParlezoOut) {
        // The keys below move up by 100 into the gap. The one for nearby players may already have
        // been removed above, hence the test for null in the loop.
        clip->child("lumoButton")->removeFromParent();
        for (const char *below : {"emailButton", "randomButton", "iosConnectButton"})
            if (Node *const button = clip->child(below))
                button->y -= 100;
    }

    // The whole of it shall be seen at once, on wide stages too.
    const double scale = UIUtils::scaleRatio() / UIUtils::widthRatio();
    // With a scale ratio of 1.5 and a width ratio of 2 the scale is 0.75 and the clip starts at y
    // = 75. Equal ratios give 1 and 100.
    clip->x = UIUtils::DEFAULT_WIDTH / 2.;
    clip->y = 100 * scale;
    clip->scaleX = clip->scaleY = scale;
    _content->add(clip);
}

void CreateGameScreen::goBack() {
    Game &game = Game::instance();
    // From here on only `game` is used and no member, so it does not matter if the screen goes
    // with this call.
    game.goBackToMenu();
    game.trackerManager->logEvent(AnalyticsConstants::CREATE_PVP_CANCEL_EVENT);
}
