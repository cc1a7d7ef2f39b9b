#pragma once
#include "logic/records/ChosenPlaylist.h"
#include "platform/data/JsonReader.h"

#include <memory>
#include <span>

// One week of a challenge.
class PvPWeeklyStats {
public:
    explicit PvPWeeklyStats(const JsonReader &json);

    const int userScore, opponentScore; // quizzes won
    int getMinScore() const { return std::min(userScore, opponentScore); }
    int getMaxScore() const { return std::max(userScore, opponentScore); }

    // What each has chosen in these weeks, given from the oldest on; the most frequent comes first.
    using Weeks = std::span<const std::shared_ptr<PvPWeeklyStats>>;
    static std::vector<ChosenPlaylist> getUserPlaylists(Weeks weeks) { return getPlaylists(weeks, "user"); }
    static std::vector<ChosenPlaylist> getOpponentPlaylists(Weeks weeks) { return getPlaylists(weeks, "opponent"); }

private:
    static std::vector<ChosenPlaylist> getPlaylists(Weeks weeks, const QString &side);

    JsonReader _playlistsPlayed; // by their ids
};
