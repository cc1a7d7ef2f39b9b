#pragma once
#include "logic/challenges/BestMatches.h"
#include "logic/challenges/NearbyPlayers.h"
#include "logic/challenges/OpponentSearch.h"

#include <map>

// What happens around challenges before a quiz begins. Every new one goes on to `QuizController::selectGenre`.
//
// The controller itself keeps the challenges that there are. Each way to a new one has a class in `logic/challenges/`.
class PvPController final : public AbstractController {
public:
    explicit PvPController(Game &game);

    // Limits
    bool hasMaximumPvp() const;
    bool hasMaximumRandomPvps() const;
    // Tells the player when there are too many.
    bool checkCanStartNewChallenge();
    // Those that the player plays, or has begun not long ago.
    int getActivePvpNumber() const;

    // The challenge that fits, or none. Without an id there is none.
    std::shared_ptr<PvPStatus> getPvpStatus(const QString &opponentId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromFacebookId(const QString &facebookId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromPvpId(const QString &pvpId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromFriend(const Friend &person) const;
    bool getIsUserBlockingTheOpponent(const QString &opponentId) const;

    void showDeleteConfirmationPopup(const QString &opponentId);
    void deletePvpStatus(const QString &opponentId, bool reportUser = false);
    // By opponent: challenges that the player has given up, of which the server may not know yet. All times are in
    // seconds since 1970.
    struct Deletion {
        qint64 at, quizCreatedAt;
    };
    std::map<QString, Deletion> deletedPvps;

    // Looks for players nearby as long as an opponent is chosen.
    void showCreateGameScreen();
    bool isCreateGameWithBestMatch = false; // the screen opens on the best matches
    void showLocalMatchScreen() { _nearbyPlayers.showFound(); }
    void disableDiscovery() { _nearbyPlayers.endSearch(); }

    // Opponents to look for: a name or an address that the player has typed
    void validateOpponentEmailOrUsername(const QString &text) { _search.validateOpponentEmailOrUsername(text); }
    // ... and people whom the game has shown
    void challengeFromFriendList(const std::shared_ptr<Friend> &person) { _search.challengeFromFriendList(person); }
    void challengeFacebookFriend(const std::shared_ptr<Friend> &person) { _search.challengeFacebookFriend(person); }
    void challengeFromSuggestedPlayerId(const QString &playerId) { _search.challengeFromSuggestedPlayerId(playerId); }
    void challengeFromSuggestedPlayer(const LumoProfile &profile) { _search.challengeFromSuggestedPlayer(profile); }
    // Strangers cost a power-up.
    void challengefromProfile(const QString &opponentId, const std::vector<std::shared_ptr<Genre>> &bestPlaylists,
                              const QString &facebookId = {}) {
        _search.challengefromProfile(opponentId, bestPlaylists, facebookId);
    }
    bool canChallengeWithoutPowerup(const QString &facebookId) const {
        return _search.canChallengeWithoutPowerup(facebookId);
    }

    // Players whom the server suggests
    void fetchBestMatchesDetails() { _bestMatches.fetch(); }
    bool bestMatchFetched() const { return _bestMatches.isFetched(); }
    void bestMatchExpired() { _bestMatches.fetch(); }
    OpponentList getAvailableBestMatches() const { return _bestMatches.getAvailable(); }
    // Everybody whom a new game could be with.
    struct BestMatchInfo {
        FriendList displayedFriends;
        OpponentList bestMatch;
        FriendList friendsArray;
    };
    BestMatchInfo getBestMatchInfo() const;
    bool shuffleBestMatch(const std::shared_ptr<OpponentDetails> &match) { return _bestMatches.shuffle(match); }
    void showBestMatchesScreen(const QString &trackingPage = "MainPage");

    // What is known of opponents, in the order in which it came.
    std::vector<std::shared_ptr<OpponentDetails>> opponentsDetailsCache;
    std::shared_ptr<OpponentDetails> addDetails(const JsonReader &json);
    // The first turn against somebody, of whom the server tells more before it begins.
    void showNewChallengeScreen(const QString &opponentId);
    // Those that the server has brought in are on the home list now.
    void showNewChallengeDetails();

private:
    std::shared_ptr<PvPStatus> findChallenge(const std::function<bool(const PvPStatus &)> &fits) const;

    OpponentSearch _search{_game};
    NearbyPlayers _nearbyPlayers{_game};
    BestMatches _bestMatches{_game};
};
