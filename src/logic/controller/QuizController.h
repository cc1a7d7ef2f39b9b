#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/FeaturedPlaylist.h"
#include "logic/records/Genre.h"
#include "logic/ResultUpload.h"
#include "util/Context.h"

class PvPStatus;

// A turn of a challenge: from the tap on an opponent to what comes after the quiz.
class QuizController final : public AbstractController {
public:
    using Genres = std::vector<std::shared_ptr<Genre>>;

    explicit QuizController(Game &game);

    // Begins a turn. The request describes the opponent to the game server: a known one by `opponentId`, anybody by
    // `random`, a user of the platform who does not play yet by `dummyData`, an invited friend by `inviteData`.
    // A quiz that waits may do so until the player taps its loading screen.
    void selectGenre(const QJsonObject &request, const Genres &forcedPlaylists = {},
                     const std::shared_ptr<Friend> &invited = {}, bool displayDummyLoadingScreen = false);
    void startQuickGame() { selectGenre({{"random", 1}}); }
    // For a challenge of the home list, whose opponent may be new to the player.
    void startChallenge(const QString &opponentId);
    // Loads the quiz that waits, or a new one on the playlist, which was picked among those suggested or is the offer.
    void startNewQuiz(const QString &genreId = {}, const QStringList &suggestedGenres = {},
                      const FeaturedPlaylist *offer = nullptr);
    // The request of the challenge that is being started; empty when there is none.
    QJsonObject dataOpponent;

    // The playlists that the player may pick from.
    void shuffleGenres(const Genres &forcedPlaylists = {});
    const Genres &getShuffledGenres() const { return _shuffledGenres; }
    const Genres &getAllGenres() const; // that the player owns
    // One more, which the server offers for an hour.
    const std::optional<FeaturedPlaylist> &getFeaturedPlaylist() const { return _featuredPlaylist; }
    void fetchFeaturedPlaylist();
    void expireFeaturedPlaylist() { _featuredPlaylistTime.reset(); }
    bool featuredPlaylistExpired() const;

    // Takes one, or offers the shop. Those for other playlists name the ones that were not good enough.
    void usePowerUp(const QStringList &suggestedGenres = {}, const QString &analyticsEvent = {});
    int getUserPowerUpsCount() const;

    // The loading screen: it can count the clips, and has counted down.
    void refreshLoadingScreen() const;
    void onAllSongsLoaded();
    // The clips. Each callback takes the place of the one before.
    void prepareVideo(int position, Callback onReady = {}) const;
    void prepareVideoFinished(Callback onFinished) const;
    void pauseAndHidePlayer(int position) const;

    // The questions: the player has chosen, and has seen what was right.
    void onCurrentQuestionAnswered(int position);
    void onGoToNextScreen();

    // The result. One that needs no play waits until the loading screen can give way, which then asks for it again.
    void showResultScreen(bool waitForLoadingDone = false);
    void showPreviousQuizScreen();
    // The result screen is done with inviting the friend. Without an id the invitation did not go out.
    void fbRequestCompleted(const QString &requestId = {}) { upload.onInvitationEnded(requestId); }
    ResultUpload upload;

    // After the turn
    // Where it is the player's turn, apart from the quiz just played.
    int getPendingChallengeNumber() const;
    // How often in a row the player is asked to begin one more challenge.
    int createGameInARow = 5;
    bool canShowCreateGameAfterChallenge() const { return createGameInARow > 0; }
    void startNewChallengeWithDifferentOpponent();
    void showInterstitialAndGoBackToMenu();
    // Goes on after what was shown between two quizzes.
    void closeInterstitial(bool displayDummyLoadingScreen = false);

    // What a chat message tells of the quiz; empty when there is none.
    QJsonObject getQuizContextForChat() const;

    // The quiz that has been asked for can come now.
    bool isAwaitingQuiz() const;
    void fetchQuiz();
    // All challenges have new records.
    void onChallengesReplaced() const;

private:
    QString choosePlaylist(const QString &genreId, const QStringList &suggestedGenres, const FeaturedPlaylist *offer);
    bool isPending(const PvPStatus &challenge) const;
    void onQuizReceived(const JsonReader &answer);
    void onQuizRefused(const QString &code);
    std::shared_ptr<PvPStatus> findChallenge(const JsonReader &answer) const;
    std::shared_ptr<PvPStatus> addChallenge(const JsonReader &answer);
    void renderChallenge();
    bool isChatFiltered() const;
    void earnCoins() const;
    void sendQuizResult();

    Genres _shuffledGenres;
    std::optional<FeaturedPlaylist> _featuredPlaylist;
    std::optional<double> _featuredPlaylistTime; // of the last fetch, by the clock
    std::shared_ptr<Friend> _fbInvitableFriend;
    bool _willStartNewChallengeWithDifferentOpponent = false;
    Context _ofTurn; // for answers that mean nothing to the next turn
};
