#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/quiz/PlaylistPick.h"

class Friend;

// The start of a turn: from the tap on an opponent to the loading screen of the quiz.
class TurnStart final : public AbstractController {
public:
    using AbstractController::AbstractController;

    void selectGenre(const QJsonObject &request, const PlaylistPick::Genres &forcedPlaylists,
                     const std::shared_ptr<Friend> &invited, bool displayDummyLoadingScreen);
    void startChallenge(const QString &opponentId);
    void startNewQuiz(const QString &genreId, const QStringList &suggestedGenres, const FeaturedPlaylist *offer);

private:
    QString choosePlaylist(const QString &genreId, const QStringList &suggestedGenres, const FeaturedPlaylist *offer);
};
