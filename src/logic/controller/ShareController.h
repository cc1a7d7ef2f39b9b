#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/managers/LikeManager.h"
#include "lumosdk/bridges/IFacebook.h"

#include <QJsonObject>
#include <QStringList>

class Genre;

// Tells others of the game, and of what the player likes in it.
class ShareController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void showInviteFriendPopUp();
    // Without an address the player fills it in.
    void sendShareInfoEmail(const QString &email = " ");
    QString getShareInfoTwitterMessage() const;
    QString getShareInfoTextMessage() const;

    // Without ids the player picks the friends. Calls back with what came of it: `cancel` when the player thought
    // better of it, and nothing after a failure, of which the player is told.
    void inviteFriendsFromFacebook(const QStringList &facebookIds, std::function<void(const QJsonObject &)> callback);
    Future<QJsonObject> postOnFacebook(IFacebook::WallPost post);
    // To the opponent of a new challenge. Both fail with CANCELLED_BY_USER when the player thinks better of it.
    Future<QJsonObject> postFirstQuizOnFacebookFriendWall(const QString &playlist, const QString &playlistPicture,
                                                          const QString &facebookId);
    Future<QJsonObject> inviteFriendFromFacebook(const QString &facebookId);

    // A film. Without a friend it goes on the player's own wall.
    Future<QJsonObject> shareMovieOnFacebook(const Movie &movie, const QString &friendFacebookId = {});
    void sendShareMovieEmail(const Movie &movie, const QString &email = " ");
    QString getShareMovieTwitterMessage(const Movie &movie) const;
    QString getShareMoviePinterest(const Movie &movie) const;
    QString getShareMovieTextMessage(const Movie &movie) const;

    // What the social network tells of the player's game, with a session there
    void shareGuessSongWithOpenGraph(const Movie &movie, const QString &playlistId, int answerTime,
                                     const QString &questionType);
    void shareAdvancedInMasteryWithOpenGraph(const QString &playlistId, int newLevel);
    void shareBoughtPlaylistWithOpenGraph(const Genre &playlist);

    // What goes with a picture of a result, of the week, or of a new high score.
    QString getDescriptionForQuizResultScreenshotOnFacebook(const QString &winner, const QString &opponent,
                                                            int opponentScore, int userScore) const;
    QString getDescriptionForQuizResultScreenshotOnTwitter(bool userHasWon, int userScore, int opponentScore,
                                                           const QString &opponent) const;
    QString getDescriptionForWeeklyTournamentOnFb(int gamesPlayed, int opponents, int won) const;
    QString getDescriptionForWeeklyTournamentOnTwitter(int gamesPlayed, int won) const;
    QString getShareHighScoreMessage(const QString &playlist) const;
    QString getShareHighScoreTwitterMessage() const;

    // Likes, as LikeManager tells it
    void isLiked(const std::vector<std::shared_ptr<const Movie>> &movies, const QString &userId);
    void isLikedDataReady(LikeManager::Callback callback) { _likes.isLikedDataReady(std::move(callback)); }
    void like(const std::shared_ptr<const Movie> &movie) { _likes.like(movie); }
    void unlike(const std::shared_ptr<const ILikeableObject> &object) { _likes.unlike(*object); }
    bool userLikePage(const QString &pageId) const;

    // The player is asked for the right to publish only on some turns.
    bool getHasPlayedEnoughTurnToAskForFbSharePermission(bool force) const;

private:
    // Who is not signed in at Facebook can do so now. A failure for which nobody waits any more is only logged.
    void tellFailure(const ServerError &error, bool isAwaited, const QString &type = {});
    QString movieMessage(const Movie &movie, const QString &event, const QString &director) const;

    LikeManager _likes{_game};
};
