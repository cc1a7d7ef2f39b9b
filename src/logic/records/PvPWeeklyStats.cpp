/*
 * Reads one week's scores and playlist counts, and sums the counts of several weeks into one
 * ranking for either player.
 */
#include "logic/records/PvPWeeklyStats.h"

PvPWeeklyStats::PvPWeeklyStats(const JsonReader &json)
    : userScore(json.int32("userScore"))
    , opponentScore(json.int32("opponentScore"))
    , _playlistsPlayed(json.object("playlistsPlayed")) {}

std::vector<ChosenPlaylist> PvPWeeklyStats::getPlaylists(Weeks weeks, const QString &side) {
    std::map<QString, ChosenPlaylist> byId;
    for (const auto &week : weeks)
        for (const QString &id : week->_playlistsPlayed.all().keys()) {
            const JsonReader played = week->_playlistsPlayed.object(id);
            // The first week that lists a playlist gives its name; later ones only add, so counts
            // of 2 and 3 make 5.
            byId.try_emplace(id, played.text("name"), 0).first->second.count += played.int32(side);
        }
    std::vector<ChosenPlaylist> chosen;
    for (const auto &[id, playlist] : byId)
        if (playlist.count > 0)
            chosen.push_back(playlist);
    // Stable, so that playlists with equal counts keep the map's order by id.
    std::ranges::stable_sort(chosen, std::greater(), &ChosenPlaylist::count);
    return chosen;
}
