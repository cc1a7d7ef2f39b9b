#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/FacebookInvitation.h"
#include "lumosdk/utils/Future.h"
#include "platform/data/JsonReader.h"

// The people around the player: friends in the social network, contacts of the platform, and those whom it suggests.
class FriendsController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // Screens with friends to choose from
    void showFriendList();
    void showLumoFriendsList();
    void showSocialFeaturesFriendList(FriendCallback callback, Callback closeCallback);
    // The list of those who don't play yet, once there are some to show. It leaves out friends with these full names,
    // and offers to tick as many as `autoSelect` when that is above 0.
    using OnInvited = std::function<void(const FacebookInvitation &)>;
    void inviteFacebookFriends(const QStringList &filterOut, OnInvited onInvited, int autoSelect = -1);

    bool isLoggedInWithFacebook() const;
    bool checkIfOpponentIdIsAFriend(const QString &opponentFuid) const;
    // Who can still be invited from the network, without friends with these full names.
    FriendList getInvitableFriends(const QStringList &filterOut) const;
    // The contacts whom the player does not play yet.
    FriendList getLumoFriendsArrayAsFriendObject();

    // Bring the lists up to date. The first one needs a log-in at the network, and keeps what there was if it fails.
    Future<> loadFacebookFriends();
    void fetchDisplayedFriends(bool forceRefresh = false);
    // Friends who play the maker's music quiz; once a day.
    void fetchCadenzoFriends();

    // A friend and the challenge with them tell each other what they know.
    void connectWithChallenge(const std::shared_ptr<Friend> &person) const;

private:
    // The same, after asking for the permission where it is missing: without it the network names nobody.
    Future<> loadAllowedFriends();
    void takeFacebookFriends(const JsonReader &playing, const JsonReader &invitable);
    // Brings them to the list that waits for them. A failure is told there, and nowhere else.
    void showFriends(const Future<> &loaded, FriendCallback onSelected = {}, Callback onClosed = {});
    void fillFromContacts(const FriendList &people) const;
    void loadContacts(const Callback &onEnd = {});
};
