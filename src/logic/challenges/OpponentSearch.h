/*
 * Declares a controller that accepts an opponent in several forms, as typed text, a `Friend`, a
 * player id or a `LumoProfile`, and keeps the lookups by user name and by email to itself.
 */
#pragma once
#include "logic/controller/AbstractController.h"

// These types appear below only behind references and `shared_ptr`, so a source that looks inside
// them has to include their headers itself.
class Friend;
class Genre;
class LumoProfile;
class LumoUser;

// From a name, an address, a friend or a profile to the challenge with them.
class OpponentSearch final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void validateOpponentEmailOrUsername(const QString &text);

    void challengeFromFriendList(const std::shared_ptr<Friend> &person);
    void challengeFacebookFriend(const std::shared_ptr<Friend> &person);
    void challengeFromSuggestedPlayerId(const QString &playerId);
    void challengeFromSuggestedPlayer(const LumoProfile &profile);
    void challengefromProfile(const QString &opponentId, const std::vector<std::shared_ptr<Genre>> &bestPlaylists,
                              const QString &facebookId);
    bool canChallengeWithoutPowerup(const QString &facebookId) const;

private:
    void searchByUserName(const QString &name);
    void searchByEmail(const QString &email);
    void challengeFound(const LumoUser &user);
    void showPlayerNotFound(const QString &text);
    void offerInvitation(const QString &email);
};
