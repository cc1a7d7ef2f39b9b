#pragma once
#include "logic/quiz/NextChallenge.h"
#include "logic/quiz/PlaylistPick.h"
#include "logic/quiz/ResultUpload.h"
#include "logic/quiz/TurnLoading.h"
#include "logic/quiz/TurnResult.h"
#include "logic/quiz/TurnStart.h"

// A turn of a challenge: from the tap on an opponent to what comes after the quiz.
//
// The controller itself is there for the questions. Each other step has a class in `logic/quiz/`.
class QuizController final : public AbstractController {
public:
    using Genres = PlaylistPick::Genres;

    explicit QuizController(Game &game);

    // Begins a turn. The request describes the opponent to the game server: a known one by `opponentId`, anybody by
    // `random`, a user of the platform who does not play yet by `dummyData`, an invited friend by `inviteData`.
    // A quiz that waits may do so until the player taps its loading screen.
    void selectGenre(const QJsonObject &request, const Genres &forcedPlaylists = {},
                     const std::shared_ptr<Friend> &invited = {}, bool displayDummyLoadingScreen = false) {
        _start.selectGenre(request, forcedPlaylists, invited, displayDummyLoadingScreen);
    }
    void startQuickGame() { selectGenre({{"random", 1}}); }
    // For a challenge of the home list, whose opponent may be new to the player.
    void startChallenge(const QString &opponentId) { _start.startChallenge(opponentId); }
    // Loads the quiz that waits, or a new one on the playlist, which was picked among those suggested or is the offer.
    void startNewQuiz(const QString &genreId = {}, const QStringList &suggestedGenres = {},
                      const FeaturedPlaylist *offer = nullptr) {
        _start.startNewQuiz(genreId, suggestedGenres, offer);
    }
    // The request of the challenge that is being started; empty when there is none.
    QJsonObject dataOpponent;
    // Empty for somebody whom the server has yet to choose.
    QString getRequestedOpponentId() const { return dataOpponent["opponentId"].toString(); }
    std::shared_ptr<Friend> invitedFriend; // from the social network, to this challenge

    // The playlists that the player may pick from.
    void shuffleGenres(const Genres &forcedPlaylists = {}) { _playlists.shuffle(forcedPlaylists); }
    const Genres &getShuffledGenres() const { return _playlists.getShuffled(); }
    const Genres &getAllGenres() const; // that the player owns
    // One more, which the server offers for an hour.
    const std::optional<FeaturedPlaylist> &getFeaturedPlaylist() const { return _playlists.getFeatured(); }
    void fetchFeaturedPlaylist() { _playlists.fetchFeatured(); }
    void expireFeaturedPlaylist() { _playlists.expireFeatured(); }
    bool featuredPlaylistExpired() const { return _playlists.isFeaturedExpired(); }

    // Takes one, or offers the shop. Those for other playlists name the ones that were not good enough.
    void usePowerUp(const QStringList &suggestedGenres = {}, const QString &analyticsEvent = {});
    int getUserPowerUpsCount() const;

    // The loading screen: it can count the clips, and has counted down.
    TurnLoading loading{_game};
    void refreshLoadingScreen() const;
    void onAllSongsLoaded();
    // The clips. Each callback takes the place of the one before.
    void prepareVideo(int position, Callback onReady = {}) const;
    void prepareVideoFinished(Callback onFinished) const;
    void pauseAndHidePlayer(int position) const;

    // The questions: the player has chosen, and has seen what was right.
    void onCurrentQuestionAnswered(int position);
    void onGoToNextScreen();
    // All challenges have new records: the quiz in play takes its own.
    void onChallengesReplaced() const;

    // The result. One that needs no play waits until the loading screen can give way, which then asks for it again.
    void showResultScreen(bool waitForLoadingDone = false) { _result.show(waitForLoadingDone); }
    void showPreviousQuizScreen();
    // The result screen is done with inviting the friend. Without an id the invitation did not go out.
    void fbRequestCompleted(const QString &requestId = {}) { upload.onInvitationEnded(requestId); }
    ResultUpload upload{_game};

    // After the turn
    // Where it is the player's turn, apart from the quiz just played.
    int getPendingChallengeNumber() const { return _next.getPendingChallengeNumber(); }
    // How often in a row the player is asked to begin one more challenge.
    int createGameInARow = 5;
    bool canShowCreateGameAfterChallenge() const { return createGameInARow > 0; }
    void startNewChallengeWithDifferentOpponent() { _next.startNewChallengeWithDifferentOpponent(); }
    void showInterstitialAndGoBackToMenu() { _next.showInterstitialAndGoBackToMenu(); }
    // Goes on after what was shown between two quizzes.
    void closeInterstitial(bool displayDummyLoadingScreen = false) {
        _next.closeInterstitial(displayDummyLoadingScreen);
    }

    // What was heard of films outside of quizzes, if anything was.
    void trackPlaybackSamples(const QJsonArray &samples) const;
    // What a chat message tells of the quiz that was made at that time, in seconds since 1970. Null once the player has
    // gone on to another one.
    QJsonValue getQuizContextForChat(const QString &createdAt) const;

private:
    TurnStart _start{_game};
    PlaylistPick _playlists{_game};
    TurnResult _result{_game};
    NextChallenge _next{_game};
};
