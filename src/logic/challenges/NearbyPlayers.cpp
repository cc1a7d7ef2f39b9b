/*
 * Gathers the profiles of players whose devices are found nearby. `startSearch` begins an empty
 * list and starts the discovery under the player's own id. A name that is found passes through
 * `onFoundPeer`, which gets the user from the cache or else asks for them, to `takePeer`, which
 * adds the profile and has the screen updated.
 */
#include "logic/challenges/NearbyPlayers.h"

#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/screens/IPeopleScreens.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/user/UserService.h"

#include <QRegularExpression>

NearbyPlayers::NearbyPlayers(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] { endSearch(); });
}

void NearbyPlayers::startSearch() {
    // A new list, not a cleared one: a screen that was given the former keeps it unchanged.
    _foundPeers = std::make_shared<PeerList::element_type>();
    if (const LumoMe *me = Lumo::me())
        _game.localDiscoveryManager->startDiscovery(
            GameConstants::LOCAL_DISCOVERY_SERVICE_NAME, me->id(),
            _game.ofPlayer.guard([this](const QString &peerName) { onFoundPeer(peerName); }));
}

void NearbyPlayers::endSearch() {
    _game.localDiscoveryManager->stopDiscovery();
}

void NearbyPlayers::showFound() const {
    _game.trackerManager->logEvent(AnalyticsConstants::IOS_CONNECT_SHOW_SCREEN_EVENT);
    _game.peopleScreens.showLocalMatchScreen(_foundPeers);
}

// The name should be the id of a user, but a device may call itself anything.
void NearbyPlayers::onFoundPeer(const QString &name) {
    // Refuses an empty name, control characters and those with a meaning in URLs: `a/b` fails,
    // `ab12` passes.
    static const QRegularExpression ID(R"(^[^/?#%\x00-\x1f\x7f]+$)");
    if (!ID.match(name).hasMatch() || name == Lumo::me()->id())
        return;
    const auto take = [this](LumoUser *user) {
        if (user && user->profile())
            takePeer(*user->profile());
    };
    if (LumoUser *known = UserService::instance().getCachedUserById(name))
        take(known);
    else
        _game.ofPlayer.guard(UserService::instance().getUser(name)).onSuccess(take);
}

void NearbyPlayers::takePeer(LumoProfile &profile) {
    // Compared by address, so a device that is found again adds nothing while its user keeps the
    // same profile object.
    if (std::ranges::count(*_foundPeers, &profile) > 0)
        return;
    _game.trackerManager->logEvent(AnalyticsConstants::IOS_CONNECT_FOUND_USER_EVENT);
    _foundPeers->push_back(&profile);
    _game.peopleScreens.updateLocalMatchScreen();
}
