#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/PlaylistInterstitial.h"
#include "util/Context.h"

class PvPStatus;

// What the player sees between two quizzes, and what those pages ask of the game server.
class InterstitialController final : public AbstractController {
public:
    explicit InterstitialController(Game &game);

    // After the answer to the opponent's quiz: straight on to one for the opponent.
    void startNextQuiz();
    // After that: a page, if one is due. `QuizController::closeInterstitial` follows in any case.
    void showInterstitial();
    // On top of the current screen.
    void showStandaloneVipInterstitial();

    // When pages make sense
    bool userCanAffordAPlaylist() const;
    bool userCanSeeNewPlaylists() const;
    bool userJustDidAPerfect() const;

    // The game server has told how often each page comes.
    void schedule(const std::vector<JsonReader> &entries);

    // For the pages, which get nothing to show without an answer.
    // One playlist after the other; an empty one when there is none.
    void getAdvertisedPlaylist(std::function<void(const JsonReader &playlist)> callback);
    void getNewPlaylists(std::function<void(const std::vector<JsonReader> &playlists)> callback);
    void logFeaturedPlaylistEvent(const QString &ref, const QString &type);
    void sendRateFeedback(const QString &feedback, int rate);
    // Challenges with friends who are VIPs.
    std::vector<std::shared_ptr<PvPStatus>> getVipFriendsPvp() const;

private:
    using Sponsor = std::optional<PlaylistInterstitial>;

    // Of the quiz in play. VIPs are left in peace.
    Sponsor getSponsor() const;
    void showSponsor(const PlaylistInterstitial &sponsor, const char *status);
    void onVipStatusChange();

    Sponsor _sponsorOfLastQuiz; // which had no page of its own
    Context _life;
};
