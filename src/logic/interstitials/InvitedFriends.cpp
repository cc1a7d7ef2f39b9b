#include "logic/interstitials/InvitedFriends.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/records/Friend.h"
#include "platform/files/StorageManager.h"

#include <QJsonArray>

namespace {

constexpr auto STORE_KEY = "InviteFriendsForPerkInterstitial.previouslyInvited"; // names, with commas between them
constexpr auto CLAIM_KEY = "InviteFriendsForPerkInterstitial.claim"; // invitations that the server has yet to reward

JsonReader claimOf(const QString &player, int goal) {
    const JsonReader claim(StorageManager::instance().loadObject(CLAIM_KEY).toJsonObject());
    // Else it is somebody else's, or rewarded although the answer was lost.
    return claim.text("player") == player && claim.int32("goal") == goal ? claim : JsonReader();
}

} // namespace

InvitedFriends::InvitedFriends(Game &game, int goal)
    : _game(game)
    , _goal(goal)
    , _formerNames(StorageManager::instance().loadObject(STORE_KEY).toString().split(',', Qt::SkipEmptyParts)) {}

void InvitedFriends::add(const FacebookInvitation &invitation) {
    if (qsizetype(invitation.friends->size()) == invitation.to.size()) {
        const auto known = _names.size();
        for (const auto &person : *invitation.friends)
            if (const QString name = person->getFullName(); !names().contains(name))
                _names << name;
        _ids << invitation.to;
        if (_names.size() > known)
            _requests << invitation.requests;
    }
    if (_ids.size() < _goal)
        return;
    const JsonReader former = claimOf(_game.getUserId(), _goal);
    StorageManager::instance().storeObject(
        CLAIM_KEY, QJsonObject{{"player", _game.getUserId()},
                               {"goal", _goal},
                               {"names", QJsonArray::fromStringList(_names)},
                               {"recipients", QJsonArray::fromStringList(_ids)},
                               {"requests", QJsonArray::fromStringList(_requests)},
                               {"v", former.has("v") ? former.value("v") : _game.serverCallManager.newStamp()}});
}

bool InvitedFriends::claimPlaylist(std::function<void(bool isAllowed)> onEnd) {
    const JsonReader claim = claimOf(_game.getUserId(), _goal);
    if (claim.all().isEmpty())
        return false;
    _names = claim.texts("names");
    _ids = claim.texts("recipients");
    _requests = claim.texts("requests");
    _game.shopController->checkAndAllowFreePlaylist(
        _ids, _requests, claim.value("v"),
        [onEnd, all = names().mid(0, _goal)](bool isAllowed) {
            StorageManager::instance().storeObject(CLAIM_KEY, QJsonObject());
            if (isAllowed)
                StorageManager::instance().storeText(STORE_KEY, all.join(','));
            onEnd(isAllowed);
        },
        [onEnd] { onEnd(false); });
    return true;
}
