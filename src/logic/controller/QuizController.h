#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/FeaturedPlaylist.h"
#include "logic/records/Genre.h"

// A turn of a challenge: from the tap on an opponent to what comes after the quiz.
class QuizController final : public AbstractController {
public:
    using Genres = std::vector<std::shared_ptr<Genre>>;

    explicit QuizController(Game &game);

    // Begins a turn. The request describes the opponent to the game server: a known one by `opponentId`, anybody by
    // `random`, a user of the platform who does not play yet by `dummyData`, an invited friend by `inviteData`.
    void selectGenre(const QJsonObject &request, const Genres &forcedPlaylists = {});
    void startQuickGame() { selectGenre({{"random", 1}}); }
    // Plays the quiz that waits, or a new one on the playlist.
    void startNewQuiz(const QString &genreId = {});
    // Goes on after what was shown between two quizzes.
    void closeInterstitial();

    // The playlists that the player may pick from.
    void shuffleGenres(const Genres &forcedPlaylists = {});
    const Genres &getShuffledGenres() const { return _shuffledGenres; }
    // One more, which the server offers for an hour.
    const std::optional<FeaturedPlaylist> &getFeaturedPlaylist() const { return _featuredPlaylist; }
    void fetchFeaturedPlaylist();
    void expireFeaturedPlaylist() { _featuredPlaylistTime.reset(); }
    bool featuredPlaylistExpired() const;

    // Where it is the player's turn.
    int getPendingChallengeNumber() const;

    // The request of the challenge that is being started; empty when there is none.
    QJsonObject dataOpponent;
    // How often in a row the player is asked to begin one more challenge.
    int createGameInARow = 5;

private:
    Genres _shuffledGenres;
    std::optional<FeaturedPlaylist> _featuredPlaylist;
    std::optional<double> _featuredPlaylistTime; // of the last fetch, by the clock
};
