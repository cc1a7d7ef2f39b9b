/*
 * Loads the people around the player and hands them to the screens that list them. Friends from
 * the network arrive in two answers, are built into a new list by takeFacebookFriends and replace
 * session.friendsArray; contacts go into session.lumoContacts, from which a second list is built
 * when somebody asks for it. Either source may answer first, so fillFromContacts runs after both
 * and joins them by facebookId. Screens open first and wait under a loading screen until
 * showFriends or loadContacts ends it.
 */
#include "logic/controller/FriendsController.h"

#include "logic/controller/PvPController.h"
#include "logic/controller/VastoraController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/screens/IHomeScreens.h"
#include "logic/screens/IPeopleScreens.h"
#include "logic/screens/ISharingScreens.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/services/connection/DuoService.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/time/isRecent.h"

#include <span>

namespace {

// Shared by showFriends and inviteFacebookFriends, so that both tell a failed load with the same
// texts.
const std::vector<Failure> NO_FRIENDS{{{}, "FB_ERROR_POPUP_TITLE", "FB_ERROR_POPUP_BODY"}};

// Takes a span so that a caller can sort only the front of a list. The first name decides, then
// the last name, and people with equal names keep their order.
void sortByName(std::span<std::shared_ptr<Friend>> people) {
    std::ranges::stable_sort(people, {},
                             [](const auto &person) { return std::pair(person->firstName, person->lastName); });
}

// An answer without an array under "data" becomes a failure here; otherwise it would pass for a
// player without friends and empty the list. An empty array is a valid answer.
Future<JsonReader> checked(const Future<QJsonObject> &friends) {
    return friends.chain([](const QJsonObject &answer) {
        return answer["data"].isArray() ? Future<JsonReader>::completed(answer) : Future<JsonReader>::failed();
    });
}

} // namespace

bool FriendsController::isLoggedInWithFacebook() const {
    return _game.facebookInterface->isLogIn();
}

// An empty id is nobody's. Without the first test it would match a person in the list whose own
// facebookId is empty.
bool FriendsController::checkIfOpponentIdIsAFriend(const QString &opponentFuid) const {
    return !opponentFuid.isEmpty() && std::ranges::any_of(*_game.session.friendsArray, [&](const auto &person) {
        return person->facebookId == opponentFuid;
    });
}

Future<> FriendsController::loadFacebookFriends() {
    // Each by itself, or those of a player who has logged out meanwhile would become the next one's.
    const auto invitable = _game.ofPlayer.guard(checked(_game.facebookInterface->getInvitableFriends()));
    // This request goes out while the one for the invitable friends is under way. The list is
    // taken only when both have succeeded, so one failure leaves session.friendsArray as it was.
    return _game.ofPlayer.guard(checked(_game.facebookInterface->getFriends()))
        .chain([=, this](const JsonReader &playing) {
            return invitable.map([=, this](const JsonReader &others) { takeFacebookFriends(playing, others); });
        })
        .onError([] { Logger::error("Facebook Error", "Cannot load facebook friends"); });
}

Future<> FriendsController::loadAllowedFriends() {
    const QStringList needed("user_friends");
    if (_game.facebookInterface->hasPermissions(needed))
        return loadFacebookFriends();
    // The lambda is given no outcome, so a refusal is not told apart here: what the load then
    // brings decides what the player sees.
    return _game.ofPlayer.guard(_game.facebookInterface->askReadPermissions(needed)).chainResult([this] {
        return loadFacebookFriends();
    });
}

void FriendsController::takeFacebookFriends(const JsonReader &playing, const JsonReader &invitable) {
    // Everything is built in a new list that replaces the old one at the end, so whoever still
    // holds the old list never sees it half filled.
    const auto friends = emptyList<Friend>();
    const auto take = [&](const JsonReader &answer, bool isPlaying) {
        for (const JsonReader &json : answer.objects("data")) {
            const auto person = std::make_shared<Friend>();
            person->fillWithFbData(json, isPlaying);
            connectWithChallenge(person);
            friends->push_back(person);
        }
    };
    take(playing, true);
    take(invitable, false);
    fillFromContacts(friends);
    // Moves those who pass startWithEnglishLetter to the front and returns the rest, so only the
    // front gets sorted. If Émile alone fails the test, Zoe, Émile, Adam becomes Zoe, Adam, Émile
    // and then Adam, Zoe, Émile. The rest stay as they came, players before the invitable. The
    // projection names its return type because a plain auto would copy each Friend.
    const auto others = std::ranges::stable_partition(*friends, &Friend::startWithEnglishLetter,
                                                      [](const auto &person) -> Friend & { return *person; });
    sortByName({friends->begin(), others.begin()});
    _game.session.friendsArray = friends;
    _game.homeScreens.refreshFriendsList(friends);
}

void FriendsController::connectWithChallenge(const std::shared_ptr<Friend> &person) const {
    const auto challenge = _game.pvpController->getPvPStatusFromFriend(*person);
    if (challenge) {
        challenge->isOpponentFriendWithUser = true;
        challenge->friendRecord = person;
    }
    // Runs without a challenge too, so fillWithPvpStatusData must accept a null pointer.
    person->fillWithPvpStatusData(challenge.get());
}

// Looks each person up in a table by facebookId instead of searching all contacts for each one.
// Contacts without an id stay out, or they would match people without one; of two contacts with
// the same id the later counts. The Friend records are changed in place, so each list that shares
// them sees it.
void FriendsController::fillFromContacts(const FriendList &people) const {
    QHash<QString, JsonReader> contacts; // there may be thousands
    for (const JsonReader &contact : _game.session.lumoContacts)
        if (const QString facebookId = contact.text("facebookId"); !facebookId.isEmpty())
            contacts.insert(facebookId, contact);
    for (const auto &person : *people)
        if (const auto contact = contacts.constFind(person->facebookId); contact != contacts.constEnd())
            person->fillWithLumoSdkData(*contact);
}

// The list screen must open before showFriends runs, since the guard and the timer taken there
// from ofScreen are meant for that screen and not for the one before it.
void FriendsController::showFriendList() {
    if (!isLoggedInWithFacebook())
        return _game.sharingScreens.showNotSignedWithFBPopUp();
    _game.peopleScreens.showFriendListScreen();
    _game.currentScreen.showLoadingScreen();
    showFriends(loadAllowedFriends());
    loadContacts();
}

// Unlike showFriendList, this neither checks the log-in nor asks for the permission before it
// loads.
void FriendsController::showSocialFeaturesFriendList(FriendCallback callback, Callback closeCallback) {
    _game.peopleScreens.showSocialFeaturesFriendListScreen();
    _game.currentScreen.showLoadingScreen();
    showFriends(loadFacebookFriends(), std::move(callback), std::move(closeCallback));
    loadContacts();
}

void FriendsController::showLumoFriendsList() {
    _game.peopleScreens.showLumoFriendsListScreen();
    _game.currentScreen.showLoadingScreen();
    // Only the removal of the loading screen is bound to the screen. Contacts that come after the
    // player has left it are still stored.
    loadContacts(_game.ofScreen.guard([this] { _game.currentScreen.removeLoadingScreen(); }));
}

void FriendsController::showFriends(const Future<> &loaded, FriendCallback onSelected, Callback onClosed) {
    constexpr double PATIENCE = 10'000; // milliseconds, then those who are known already will do
    // Ends with the load or with the timer, whichever is first. With 30 friends known and an
    // answer after 12 seconds, the 30 are shown at 10 seconds, and the new list still reaches the
    // session. A load that fails before that is told as a failure, even if friends are known.
    const auto shown = TriggerFuture<>::fromFuture(loaded);
    // With nobody known there is nothing to fall back on, so the load alone ends the wait.
    if (!_game.session.friendsArray->empty())
        _game.ofScreen.after(PATIENCE, [shown] { shown.complete(); });
    shown.onResult(_game.ofScreen.guard([=, this](const Either<Nothing> &outcome) {
        if (outcome.isLeft())
            return tellFailure(outcome.getLeft().type(), NO_FRIENDS);
        _game.currentScreen.removeLoadingScreen();
        _game.peopleScreens.updateFriendsList(_game.session.friendsArray, onSelected, onClosed);
    }));
}

// The list is new and the caller may change it, but the Friend records in it are those of the
// session.
FriendList FriendsController::getInvitableFriends(const QStringList &filterOut) const {
    const auto friends = emptyList<Friend>();
    std::ranges::copy_if(*_game.session.friendsArray, std::back_inserter(*friends), [&](const auto &person) {
        return !person->isPlaying && !filterOut.contains(person->getFullName());
    });
    return friends;
}

void FriendsController::inviteFacebookFriends(const QStringList &filterOut, OnInvited onInvited, int autoSelect) {
    // Reads the session at each call, so the second call, after the load, sees the new friends. If
    // somebody is known already, the list opens at once without a request.
    const auto isThereSomebody = [=, this] { return !getInvitableFriends(filterOut)->empty(); };
    const auto show = [=, this] {
        _game.peopleScreens.showInviteFacebookFriendsListScreenWithCallback(filterOut, onInvited, autoSelect);
    };
    if (isThereSomebody())
        return show();
    _game.currentScreen.showLoadingScreen();
    loadAllowedFriends().onResult(_game.ofScreen.guard([=, this](const Either<Nothing> &outcome) {
        if (outcome.isLeft())
            return tellFailure(outcome.getLeft().type(), NO_FRIENDS);
        _game.currentScreen.removeLoadingScreen();
        if (isThereSomebody())
            show();
        else
            _game.currentScreen.showOneButtonPopup(
                {.title = TranslationManager::getText("FB_FRIENDS_HEADER"),
                 .text = TranslationManager::getText("NOBODY_TO_INVITE_POPUP_BODY")});
    }));
}

void FriendsController::loadContacts(const Callback &onEnd) {
    const auto endLoading = [onEnd] {
        if (onEnd)
            onEnd();
    };
    _game.vastoraController->getContactListLastTimestamp(
        [this, endLoading](const JsonReader &answer) {
            // Comes before the test of the answer, so that waiting ends even when the answer has
            // no users. The failure callback does the same.
            endLoading();
            if (!answer.value("users").isArray())
                return;
            _game.session.lumoContacts = answer.objects("users");
            // Must be dropped before the screen is told to update:
            // getLumoFriendsArrayAsFriendObject returns a list that exists and would go on giving
            // the old contacts.
            _game.session.lumoFriendsArray = nullptr;
            _game.peopleScreens.updateLumoFriendsList();
            fillFromContacts(_game.session.friendsArray);
        },
        endLoading);
}

FriendList FriendsController::getLumoFriendsArrayAsFriendObject() {
    // A reference, so the assignment below also stores the list in the session. An empty list
    // counts as built; only a null one is built again.
    FriendList &friends = _game.session.lumoFriendsArray;
    if (friends)
        return friends;
    friends = emptyList<Friend>();
    for (const JsonReader &contact : _game.session.lumoContacts) {
        const auto person = std::make_shared<Friend>();
        person->fillWithLumoSdkData(contact);
        // Both fills come before the test of isPlayingAgainstUser. The challenge returned here
        // lives until the end of this statement, long enough for the raw pointer.
        person->fillWithPvpStatusData(_game.pvpController->getPvPStatusFromFriend(*person).get());
        if (!person->isPlayingAgainstUser)
            friends->push_back(person);
    }
    sortByName(*friends);
    return friends;
}

void FriendsController::fetchDisplayedFriends(bool forceRefresh) {
    if (forceRefresh)
        _game.session.displayedFriends = FriendList();
    if (_game.getUser())
        _game.ofPlayer.guard(DuoService::instance().fetchSuggestedContacts()).onResult([this] {
            _game.homeScreens.refreshDisplayedFriends(DuoService::instance().suggestedContacts());
        });
}

void FriendsController::fetchCadenzoFriends() {
    constexpr qint64 DAY = 86'400'000;
    const qint64 now = World::current().clock.wallTime();
    // A reference into the user's record, so a player must be logged in, and setting it changes
    // what storeLocally then saves. The time is noted before the request: one that fails uses up
    // the day as well.
    qint64 &last = _game.getUser()->lastDailyRequestSuggestedCadenzoFriends;
    if (isRecent(last, now, DAY))
        return;
    last = now;
    _game.getUser()->storeLocally();
    _game.vastoraController->getSuggestedFriendsFromCadenzo([this](const JsonReader &answer) {
        const FriendList friends = emptyList<Friend>();
        for (const JsonReader &json : answer.objects("suggested")) {
            const auto person = std::make_shared<Friend>();
            person->fillWithLumoSdkData(json);
            friends->push_back(person);
        }
        _game.session.cadenzoFriendsArray = friends;
    });
}
