/*
 * Answers the game's requests for suggestions: playlists that the player does not own yet, and
 * opponents whom he has no challenge with. The opponents come from the catalogue's rivals in their
 * fixed order; bestMatches takes the first ones, and matchAfter goes on behind them. The
 * operations hold a pointer to this object, so it must outlive them.
 */
#include "game/Offers.h"

#include "state/Time.h"

namespace backend {

void Offers::addTo(Operations &game) {
    game["GET campaign/featured-playlist/"] = [](const Call &call) -> QJsonObject {
        call.player();
        return {{"featuredPlaylist", QJsonObject{{"type", "nothing"}}}};
    };
    game["GET interstitial/playlists/"] = [this](const Call &call) -> QJsonObject {
        QJsonArray offered;
        for (const Playlist *playlist : notOwnedBy(call.player()))
            offered << QJsonObject{{"id", playlist->id},
                                   {"name", playlist->name},
                                   {"picUrl", _films.cover(*playlist)},
                                   {"tracker", "shop"}};
        return {{"playlists", offered}};
    };
    game["GET interstitial/new-playlists/"] = [this](const Call &call) -> QJsonObject {
        QJsonArray offered;
        // A playlist counts as new when it has a time at which it was added; 0 means that it was
        // there from the start.
        for (const Playlist *playlist : notOwnedBy(call.player()))
            if (playlist->addedAt > 0) {
                QJsonArray titles;
                for (const Film *film : playlist->films)
                    titles << film->title;
                offered << QJsonObject{
                    {"playlistName", playlist->name}, {"movies", titles}, {"picUrl", _films.cover(*playlist)}};
            }
        return {{"playlists", offered}};
    };
    game["GET best-matches/matches/"] = [this](const Call &call) -> QJsonObject {
        return {{"details", bestMatches(call.player())}, {"reset", now() + 86400}};
    };
    game["POST best-matches/shuffle/"] = [this](const Call &call) -> QJsonObject {
        Player &player = call.player();
        // A VIP shuffles for nothing, others pay one power-up. The refusal comes before the
        // subtraction, so the number cannot fall below 0.
        if (!player.isVip(now())) {
            if (player.powerups == 0)
                throw Refusal{"NotEnoughPowerUps"};
            --player.powerups;
        }
        return {{"newbestmatch", matchAfter(call.text("opponentId"), player)}, {"powerups", player.powerups}};
    };
    game["GET best-matches/details/"] = [this](const Call &call) -> QJsonObject {
        QJsonArray details;
        // Ids of unknown players are skipped, so the answer can be shorter than the request.
        for (const QString &id : call.list("opponentIds"))
            if (const Player *player = _state.player(id))
                details << summary(*player, call.player());
        return {{"details", details}};
    };
    // What players say and do is of no use to a stand-in.
    for (const char *path : {"user/ping/", "user/rate-feedback/", "campaign/featured-playlist/log-event/"})
        game[QString("POST ") + path] = [](const Call &) { return QJsonObject(); };
}

// Keeps the order of the catalogue, on which matchAfter relies. Each rival needs a player in the
// state, as the callers use the pointers unchecked.
std::vector<const Player *> Offers::strangersTo(const Player &player) const {
    std::vector<const Player *> strangers;
    for (const Rival &rival : _catalogue.rivals)
        if (!_state.challenge(player.id, rival.id))
            strangers.push_back(_state.player(rival.id));
    return strangers;
}

QJsonArray Offers::bestMatches(const Player &player) const {
    QJsonArray matches;
    for (const Player *stranger : strangersTo(player))
        if (matches.size() < BEST_MATCHES)
            matches << summary(*stranger, player);
    return matches;
}

// With strangers 1 to 8, the first 5 are already suggested, and 6, 7 and 8 remain. In the place of
// 3 comes 6, as 3 is not among them; in the place of 6 comes 7; after 8 there is nobody and the
// result is null.
QJsonValue Offers::matchAfter(const QString &formerId, const Player &player) const {
    auto others = strangersTo(player);
    // The smaller number keeps the range within the list when there are fewer than 5 strangers.
    others.erase(others.begin(), others.begin() + std::min<qsizetype>(others.size(), BEST_MATCHES));
    const auto former = std::ranges::find(others, formerId, &Player::id);
    if (former != others.end())
        others.erase(others.begin(), former + 1);
    return others.empty() ? QJsonValue() : summary(*others.front(), player);
}

// The levels in the playlists are those of the player described; the viewer matters only for the
// compatibility.
QJsonObject Offers::summary(const Player &player, const Player &viewer) const {
    QJsonArray playlists;
    for (const QString &id : player.playlists)
        playlists << _films.playlist(*_catalogue.playlist(id), player);
    QJsonObject summary = location(player);
    summary["id"] = player.id;
    summary["name"] = player.name();
    summary["playlists"] = playlists;
    summary["isVip"] = player.isVip(now());
    summary["musicCompatibility"] = compatibility(player, viewer);
    summary["lastConnection"] = player.lastSeen;
    if (!player.facebookId.isEmpty())
        summary["fuid"] = player.facebookId;
    return summary;
}

// Depends on who is looked at: if 2 playlists are shared, a player with 8 gets 25 and one with 4
// gets 50. Fractions are cut off, and the divisor of at least 1 gives 0 for a player without
// playlists.
int Offers::compatibility(const Player &player, const Player &viewer) {
    const auto shared =
        std::ranges::count_if(player.playlists, [&](const QString &id) { return viewer.playlists.contains(id); });
    return int(100 * shared / std::max(player.playlists.size(), qsizetype(1)));
}

// Splits at the first comma: "Austin, Texas, USA" gives the city Austin and the country "Texas,
// USA". Without a comma the country is empty.
QJsonObject Offers::location(const Player &player) {
    return {
        {"city", player.location.section(", ", 0, 0)}, {"country", player.location.section(", ", 1)}, {"region", "ZZ"}};
}

// The pointers lead into the catalogue's own list and hold only as long as that is not changed.
std::vector<const Playlist *> Offers::notOwnedBy(const Player &player) const {
    std::vector<const Playlist *> others;
    for (const Playlist &playlist : _catalogue.playlists)
        if (!player.playlists.contains(playlist.id))
            others.push_back(&playlist);
    return others;
}

} // namespace backend
