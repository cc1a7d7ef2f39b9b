/*
 * Tells the player that no more random challenges fit, and offers two ways to challenge people
 * they know. The constructor writes the texts and wires the buttons. Either way is logged first
 * and then opened through a controller of the game, while the close button just closes the sheet.
 */
#include "ui/popups/TooManyRandomChallengesPopUp.h"

#include "logic/controller/FriendsController.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/texts/TranslationManager.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"

TooManyRandomChallengesPopUp::TooManyRandomChallengesPopUp()
    : BottomSheet("PopUpTooManyRandomChallenges") {
    // The number is the one for players who are not VIPs, whoever is looking at the pop-up.
    const QString limit = QString::number(GameConstants::maxRandomChallengesNonVip);
    fill(*_panel, {{"title", "RANDOM_CHALLENGE_LIMIT"},
                   {"limit", "REACHED_RANDOM_CHALLENGE_LIMIT", "{limit}", limit},
                   {"challengeNonRandomText", "CHALLENGE_NON_RANDOM_PEOPLE"},
                   {"earnMoreCoinsText", "EARN_DOUBLE_COINS"}});
    // Joined from two translations, such as "Email/Username", so it is written apart from the
    // texts above, which need one key each.
    write(*_panel, "usernameButton.textfield",
          TranslationManager::getText("EMAIL_BTN") + '/' + TranslationManager::getText("USERNAME_BTN"));
    lineUp({_panel->child("coin"), _panel->child("earnMoreCoinsText")}, 12, 0);

    // What comes next takes the place of the pop-up.
    const Game &game = Game::instance();
    // Each tap keeps its own copy of `log`, since the local one ends with the constructor. `game`
    // refers to the instance itself and not to a local, so it may be captured by reference.
    const auto log = [&game](const char *choice) {
        game.trackerManager->logEvent(AnalyticsConstants::CLICK_GATE_RANDOM_POPUP_EVENT, {{"type", choice}});
    };
    onTap(*_panel, {{"facebookButton",
                     [&game, log] {
                         log("Facebook");
                         game.friendsController->showFriendList();
                     }},
                    {"usernameButton",
                     [&game, log] {
                         log("username");
                         game.settingsController->showEmailInputScreen();
                     }},
                    {"closeButton", [this] { close(); }}});
}
