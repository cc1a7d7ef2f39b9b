#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/Lists.h"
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
    // Brings those of the network to such a screen. Without an answer the player has to sign in again.
    void showFacebookFriends(const FriendCallback &onSelected = {}, const Callback &onClosed = {});

    bool isLoggedInWithFacebook() const;
    bool checkIfOpponentIdIsAFriend(const QString &opponentFuid) const;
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
    void takeFacebookFriends(const JsonReader &playing, const JsonReader &invitable);
    void fillFromContacts(const FriendList &people) const;
    void loadContacts();
};
