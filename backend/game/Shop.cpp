/*
 * Sells playlists and power-ups for the player's coins and gives free playlists for invitations.
 * The handlers read prices and amounts from the catalogue, not from the call, and change the
 * player's record directly. A purchase checks everything before it takes anything, so a refusal
 * leaves the player as they were.
 */
#include "game/Shop.h"

#include "game/Achievements.h"
#include "logic/server/Errors.h"

namespace backend {

namespace {
constexpr int FILMS_ON_PAGE = 5;
}

void Shop::addTo(Operations &game) const {
    game["GET user/playlist/get"] = [this](const Call &call) { return list(call); };
    game["GET user/playlist/details"] = [this](const Call &call) -> QJsonObject {
        const Playlist &playlist = playlistOf(call);
        QJsonObject details = _films.playlist(playlist, call.player());
        details["movies"] = _films.filmsOf(playlist, 0, FILMS_ON_PAGE);
        return {{"details", details}};
    };
    game["GET user/playlist/movie-details"] = [this](const Call &call) -> QJsonObject {
        const Playlist &playlist = playlistOf(call);
        const int from = call.page() * FILMS_ON_PAGE;
        // With 12 films, page 2 starts at 10 and 10 + 5 reaches 12, so it is the last. The end is
        // also reported when the last page is exactly full.
        return {{"movies", _films.filmsOf(playlist, from, FILMS_ON_PAGE)},
                {"hasReachedEnd", from + FILMS_ON_PAGE >= int(playlist.films.size())}};
    };
    game["POST user/playlist/add"] = [this](const Call &call) { return buyPlaylist(call); };
    game["POST user/playlist/allow"] = [](const Call &call) { return allowFreePlaylist(call); };
    game["GET user/powerup/get"] = [this](const Call &) -> QJsonObject {
        // The same list that buyPowerUps() takes its prices from, so what is shown is what is
        // charged.
        return {{"powerupList", _catalogue.rules.value("powerUps")}};
    };
    game["POST user/powerup/add"] = [this](const Call &call) { return buyPowerUps(call); };
    game["POST user/powerup/use"] = [](const Call &call) -> QJsonObject {
        Player &player = call.player();
        // Must stand before the count below, or a use that is refused would add to the
        // achievement, and the number would fall below 0.
        if (player.powerups == 0)
            throw Refusal{"NotEnoughPowerUps"};
        Achievements::count(player, "powerPlayer");
        return {{"powerups", --player.powerups}};
    };
}

// The result refers into the catalogue and isn't a copy. An unknown id ends the call here, so
// callers needn't check.
const Playlist &Shop::playlistOf(const Call &call) const {
    if (const Playlist *playlist = _catalogue.playlist(call.text("playlistId")))
        return *playlist;
    throw Refusal{Errors::MISSING_GENRE};
}

// All regions have the same ones.
QJsonObject Shop::list(const Call &call) const {
    const Player &player = call.player();
    QJsonArray playlists;
    for (const Playlist &playlist : _catalogue.playlists)
        playlists << _films.playlist(playlist, player);
    return {{"playlistList", playlists}, {"freePlaylists", player.freePlaylists}};
}

QJsonObject Shop::buyPlaylist(const Call &call) const {
    Player &player = call.player();
    const Playlist &playlist = playlistOf(call);
    // Comes before the payment, so nobody pays twice for the same playlist.
    if (player.playlists.contains(playlist.id))
        throw Refusal{Errors::GENRE_ALREADY_OWNED};
    // Whoever asks for a free one but has none left pays with coins, if there are enough.
    if (call.flag("purchasedWithFreeOffer") && player.freePlaylists > 0)
        --player.freePlaylists;
    else if (player.cash >= playlist.price)
        player.cash -= playlist.price;
    else
        throw Refusal{Errors::NOT_ENOUGH_CASH};
    player.playlists << playlist.id;

    // Built after the purchase, so that the record is made from the player's new state.
    QJsonObject answer = _films.playlist(playlist, player);
    answer["cash"] = player.cash;
    answer["freePlaylists"] = player.freePlaylists;
    return answer;
}

QJsonObject Shop::allowFreePlaylist(const Call &call) {
    Player &player = call.player();
    // The goals are reached one after another, one a call: the first call with 30 recipients
    // unlocks the goal of 5, the next the goal of 10.
    for (const int goal : {5, 10, 25, 50})
        if (const QString flag = "inviteFreePlaylist" + QString::number(goal); !player.flags.contains(flag)) {
            // Only the recipients of this call count; earlier ones aren't added up.
            if (call.list("recipients").size() < goal)
                return {{"NotEnoughRequests", true}};
            // The flag is kept with the player, so each goal gives its playlist once.
            player.flags[flag] = 1;
            return {{"numberOfFreePlaylistsAvailable", ++player.freePlaylists}};
        }
    return {{"AlreadyUnlocked", true}};
}

QJsonObject Shop::buyPowerUps(const Call &call) const {
    Player &player = call.player();
    for (const JsonReader &pack : _catalogue.rules.objects("powerUps"))
        if (pack.text("productId") == call.text("productId")) {
            if (player.cash < pack.int32("price"))
                throw Refusal{Errors::NOT_ENOUGH_CASH};
            player.cash -= pack.int32("price");
            player.powerups += pack.int32("amount");
            return {{"cash", player.cash}, {"powerup", player.powerups}};
        }
    // Reached only if no pack has the product's id.
    throw Refusal{"UnknownProduct"};
}

} // namespace backend
