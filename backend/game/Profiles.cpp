/*
 * Answers requests about what players have played: a whole profile, live facts on somebody's
 * opponents, and pages of liked films. These handlers first go through meant(), which lets the
 * rivals play among themselves and then finds the player whom the call names. Opponents and sent
 * playlists aren't kept with a player; they are gathered from the challenges in the shared state
 * each time.
 */
#include "game/Profiles.h"

#include "logic/server/Errors.h"
#include "state/Time.h"

namespace backend {

void Profiles::addTo(Operations &game) {
    game["GET user/profile/details/"] = [this](const Call &call) -> QJsonObject {
        return {{"data", profile(meant(call), call.player())}};
    };
    game["GET user/profile/opponent-details/"] = [this](const Call &call) -> QJsonObject {
        QJsonObject byId;
        for (const Player *opponent : opponentsOf(meant(call)))
            byId[opponent->id] = QJsonObject{{"online", opponent->isOnline(now())},
                                             {"musicCompatibility", Offers::compatibility(*opponent, call.player())}};
        return {{"data", byId}};
    };
    game["GET music/songs/details/"] = [this](const Call &call) -> QJsonObject {
        constexpr int ON_PAGE = 20;
        QJsonArray page;
        // Page 2 takes the likes 40 to 59, and a page past the end is empty. Films that the
        // catalogue doesn't know are left out, so a page can hold fewer than 20 before the end is
        // reached.
        for (const QString &id : meant(call).likes.mid(call.page() * ON_PAGE, ON_PAGE))
            if (const Film *film = _catalogue.film(id))
                page << _films.film(*film);
        return {{"data", page}};
    };
    // The reports of players are of no use to a stand-in.
    game["POST user/profile/report/"] = [](const Call &) { return QJsonObject(); };
}

Player &Profiles::meant(const Call &call) {
    // This comes before the search, since a rival's profile is made of the challenges, mastery and
    // likes that these games leave.
    _rivals.playAmongThemselves();
    Player *const player =
        call.has("profileId") ? _state.player(call.text("profileId")) : _state.find([&](const Player &other) {
            // Players without Facebook have an empty id here. Without the first test a call with
            // an empty id would find one of them.
            return !other.facebookId.isEmpty() && other.facebookId == call.text("profileFbId");
        });
    if (!player)
        throw Refusal{Errors::UNKNOWN_USER};
    return *player;
}

std::vector<const Player *> Profiles::opponentsOf(const Player &player) const {
    std::vector<const Player *> opponents;
    for (const auto &[id, challenge] : _state.challenges)
        if (challenge.has(player.id))
            opponents.push_back(_state.player(challenge.other(player.id)));
    return opponents;
}

QJsonObject Profiles::profile(const Player &player, const Player &viewer) {
    QJsonArray opponents, playlists;
    QJsonObject sent;
    for (const Player *opponent : opponentsOf(player))
        opponents << _offers.summary(*opponent, viewer);
    for (const QString &id : player.playlists)
        if (const Playlist *playlist = _catalogue.playlist(id))
            playlists << _films.playlist(*playlist, player);
    // Adds up over all opponents and weeks: a playlist sent twice in one week and once to somebody
    // else counts 3.
    for (const auto &[id, challenge] : _state.challenges)
        for (const Week &week : challenge.weeks)
            for (const auto &[playlist, times] : week.playlists)
                if (const auto own = times.find(player.id); own != times.end())
                    sent[playlist] = sent.value(playlist).toInt() + own->second;
    // Somebody without this record yet is shown with 0.
    const auto best = player.records.find("highscore");
    return {{"id", player.id},
            {"name", player.name()},
            {"fuid", player.facebookId},
            {"location", Offers::location(player)},
            {"onlineStatus", QJsonObject{{"isOnline", player.isOnline(now())}, {"lastOnline", player.lastSeen}}},
            {"description", player.description},
            {"acceptanceRate", 1},
            {"musicCompatibility", Offers::compatibility(player, viewer)},
            {"opponents", opponents},
            {"likes", QJsonArray::fromStringList(player.likes)},
            {"sentPlaylists", sent},
            {"playlists", playlists},
            {"achievements", _achievements.progress(player)},
            {"weeklyHighScore", player.bestWeeklyScore},
            {"highScore", best == player.records.end() ? 0 : best->second},
            {"canBeChallenged", !_state.challenge(player.id, viewer.id)}};
}

} // namespace backend
