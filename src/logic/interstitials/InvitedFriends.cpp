/*
 * Gathers invited friends until their number reaches the goal, then claims the free playlist. A
 * claim is stored before it is sent and erased when the server answers yes or no, so one without
 * an answer survives a restart and is sent again under the same `v`. Names of friends from
 * rewarded claims are kept apart, under a key of their own.
 */
#include "logic/interstitials/InvitedFriends.h"

#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/records/Friend.h"
#include "platform/files/StorageManager.h"

#include <QJsonArray>

static constexpr auto STORE_KEY = "InviteFriendsForPerkInterstitial.previouslyInvited"; // names, commas between them
static constexpr auto CLAIM_KEY = "InviteFriendsForPerkInterstitial.claim"; // that the server has yet to answer

InvitedFriends::InvitedFriends(Game &game, int goal)
    : _game(game)
    , _goal(goal)
    , _formerNames(StorageManager::instance().loadObject(STORE_KEY).toString().split(',', Qt::SkipEmptyParts)) {
    const JsonReader claim(StorageManager::instance().loadObject(CLAIM_KEY).toJsonObject());
    // Another player's claim is left alone, and this player starts with only the former names.
    if (claim.text("player") != game.getUserId())
        return;
    // A stored claim for another goal counts as rewarded, so its names join the former ones. For
    // the same goal everything is taken up again, with the stamp, to repeat the claim.
    const bool isRewarded = claim.int32("goal") != goal; // although the answer was lost
    (isRewarded ? _formerNames : _names) += claim.texts("names");
    if (isRewarded)
        return;
    _ids = claim.texts("recipients");
    _requests = claim.texts("requests");
    _stamp = claim.value("v");
}

void InvitedFriends::add(const FacebookInvitation &invitation) {
    // An invitation whose friends and recipients differ in number is dropped whole.
    if (qsizetype(invitation.friends->size()) != invitation.to.size())
        return;
    // Compared below to keep the request only if it brought at least one new name. A name that was
    // known before, or comes twice in one invitation, is added once.
    const auto known = _names.size();
    for (const auto &person : *invitation.friends)
        if (const QString name = person->getFullName(); !names().contains(name))
            _names << name;
    _ids << invitation.to;
    if (_names.size() > known)
        _requests << invitation.requests;
}

bool InvitedFriends::claimPlaylist(std::function<void(bool isAllowed)> onEnd) {
    // Here `onEnd` isn't called; the return value is the only answer.
    if (_ids.size() < _goal)
        return false;
    // A number here means that a claim is still open, so its stamp is used again.
    if (!_stamp.isDouble())
        _stamp = _game.serverCallManager.newStamp();
    const QJsonArray recipients = QJsonArray::fromStringList(_ids), requests = QJsonArray::fromStringList(_requests);
    StorageManager::instance().storeObject(CLAIM_KEY, QJsonObject{{"player", _game.getUserId()},
                                                                  {"goal", _goal},
                                                                  {"names", QJsonArray::fromStringList(_names)},
                                                                  {"recipients", recipients},
                                                                  {"requests", requests},
                                                                  {"v", _stamp}});
    _game.shopController->checkAndAllowFreePlaylist(
        {{"userId", _game.getUserId()}, {"recipients", recipients}, {"requests", requests}, {"v", _stamp}},
        [onEnd, all = names().mid(0, _goal),
         forgetStamp = Callback(_life.guard([this] { _stamp = {}; }))](bool isAllowed) {
            forgetStamp();
            StorageManager::instance().storeObject(CLAIM_KEY, QJsonObject());
            if (isAllowed)
                StorageManager::instance().storeText(STORE_KEY, all.join(','));
            onEnd(isAllowed);
        },
        [onEnd] { onEnd(false); });
    return true;
}
