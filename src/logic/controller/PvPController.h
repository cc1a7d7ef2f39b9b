#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/Lists.h"

#include <map>

// What happens to challenges before a quiz begins.
class PvPController final : public AbstractController {
public:
    explicit PvPController(Game &game);

    // Limits
    bool hasMaximumPvp() const;
    bool hasMaximumRandomPvps() const;
    // Tells the player when there are too many.
    bool checkCanStartNewChallenge();

    void showCreateGameScreen();
    bool isCreateGameWithBestMatch = false; // the screen opens on the best matches
    void disableDiscovery();

    // The challenge with this opponent, or none.
    std::shared_ptr<PvPStatus> getPvpStatus(const QString &opponentId) const;
    std::shared_ptr<PvPStatus> getPvPStatusFromFriend(const Friend &person) const;
    // Those whom the player does not play yet.
    OpponentList getAvailableBestMatches() const;

    // Those that the server has brought in are on the home list now.
    void showNewChallengeDetails();

    void showDeleteConfirmationPopup(const QString &opponentId);
    void deletePvpStatus(const QString &opponentId, bool reportUser = false);
    // By opponent: when the player has given up the challenge, in seconds since 1970. The server may not know yet.
    std::map<QString, qint64> deletedPvps;
};
