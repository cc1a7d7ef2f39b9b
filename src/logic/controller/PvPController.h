#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/Lists.h"

#include "platform/data/JsonReader.h"

#include <map>

// What happens around challenges before a quiz begins. Every new one goes on to `QuizController::selectGenre`.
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

    // Looks for players nearby as long as an opponent is chosen.
    void showCreateGameScreen();
    bool isCreateGameWithBestMatch = false; // the screen opens on the best matches
    void showLocalMatchScreen();
    void disableDiscovery();

    // The challenge that fits, or none. Without an id there is none.
    std::shared_ptr<PvPStatus> getPvpStatus(const QString &opponentId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromFacebookId(const QString &facebookId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromPvpId(const QString &pvpId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromFriend(const Friend &person) const;
    bool getIsUserBlockingTheOpponent(const QString &opponentId) const;

    void showDeleteConfirmationPopup(const QString &opponentId);
    void deletePvpStatus(const QString &opponentId, bool reportUser = false);
    // By opponent: when the player has given up the challenge, in seconds since 1970. The server may not know yet.
    std::map<QString, qint64> deletedPvps;

    // Opponents to look for: a name or an address that the player has typed
    void validateOpponentEmailOrUsername(const QString &text);
    // ... and people whom the game has shown
    void challengeFromFriendList(const std::shared_ptr<Friend> &person);
    void challengeFacebookFriend(const std::shared_ptr<Friend> &person);
    void challengeFromSuggestedPlayerId(const QString &playerId);
    void challengeFromSuggestedPlayer(const LumoProfile &profile);
    // Strangers cost a power-up.
    void challengefromProfile(const QString &opponentId, const std::vector<std::shared_ptr<Genre>> &bestPlaylists,
                              const QString &facebookId = {});
    bool canChallengeWithoutPowerup(const QString &facebookId) const;

    // Players whom the server suggests, while it does so. The list is renewed from time to time.
    void fetchBestMatchesDetails();
    bool bestMatchFetched = false;
    void bestMatchExpired() { fetchBestMatchesDetails(); }
    // Those whom the player does not play yet.
    OpponentList getAvailableBestMatches() const;
    // Puts another one in the place of this for a power-up. False when there is none left.
    bool shuffleBestMatch(const std::shared_ptr<OpponentDetails> &match);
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
    void onFoundPeer(const QString &name);
    void takePeer(LumoProfile &profile);

    void searchByUserName(const QString &name);
    void searchByEmail(const QString &email);
    void challengeFound(const LumoUser &user);
    void showPlayerNotFound(const QString &text);
    void offerInvitation(const QString &email);

    void takeBestMatches(const JsonReader &answer);
    void takeOtherBestMatch(const std::shared_ptr<OpponentDetails> &former, const JsonReader &answer);
    void showBestMatchError(const QString &title, const JsonReader &answer);

    PeerList _foundPeers = std::make_shared<PeerList::element_type>();
};
