/*
 * Serves the player's own data and changes his settings, flags and profile. Logging in, joining
 * and updating all end in the same full answer from all, which is more than a reading: it pays the
 * coins for Facebook and begins a new week when one is due. Only then are the records built, so
 * that they show the new values.
 */
#include "game/PlayerData.h"

#include "accounts/Accounts.h"
#include "logic/server/Errors.h"
#include "state/Time.h"

namespace backend {

void PlayerData::addTo(Operations &game) {
    game["GET user/data/"] = [this](const Call &call) { return all(call.player()); };
    game["POST user/get-create-vasto/"] = [this](const Call &call) { return join(call); };
    game["GET user/config/"] = [this](const Call &call) -> QJsonObject {
        QJsonArray newPlaylists;
        for (const Playlist &playlist : _catalogue.playlists)
            if (playlist.addedAt > 0 && !call.player().playlists.contains(playlist.id))
                newPlaylists << playlist.id;
        return {{"starterMessages", _catalogue.rules.value("starterMessages")}, {"newPlaylistIds", newPlaylists}};
    };
    game["POST user/update/"] = [this](const Call &call) {
        Player &player = call.player();
        // The name comes first, so a refused one leaves the description unchanged, too. Any
        // refusal to rename reaches the game as the one error for a login that exists.
        if (call.has("login"))
            try {
                Accounts::rename(_state, player, call.text("login"));
            } catch (const Refusal &) {
                throw Refusal{Errors::LOGIN_ALREADY_EXIST};
            }
        if (call.has("description"))
            player.description = call.text("description");
        return all(player);
    };
    game["POST user/updatepush-status/"] = [](const Call &call) -> QJsonObject {
        // On the left the name that the game sends, on the right the one kept in the settings,
        // under which record gives it back. What is not sent keeps its value.
        const std::pair<const char *, const char *> settings[]{
            {"shouldPush", "pushEnabled"},
            {"shouldFilterChat", "chatFiltered"},
            {"shouldShowLocation", "locationShown"},
            {"shouldRemainOffline", "shouldRemainOffline"},
        };
        for (const auto &[sent, kept] : settings)
            if (call.has(sent))
                call.player().settings[kept] = call.flag(sent);
        return {};
    };
    game["POST user/albumid/"] = [](const Call &call) -> QJsonObject {
        call.player().settings["albumId"] = call.text("albumId");
        return {};
    };
    game["POST user/flags/update/"] = [](const Call &call) -> QJsonObject {
        for (const QString &flag : call.list("flags"))
            call.player().flags[flag] = 1;
        return {{"data", call.player().flags}};
    };
    game["POST user/flags/delete/"] = [](const Call &call) -> QJsonObject {
        for (const QString &flag : call.list("flags"))
            call.player().flags.remove(flag);
        return {{"data", call.player().flags}};
    };
    game["POST user/email-vip/activate/"] = [](const Call &call) -> QJsonObject {
        constexpr int TRIAL = 7 * 86400;
        Player &player = call.player();
        // 0 means that the player has never been a VIP, so the trial starts once; a second call
        // neither renews nor prolongs it.
        if (player.vipUntil == 0)
            player.vipUntil = now() + TRIAL;
        return {};
    };
}

QJsonObject PlayerData::all(Player &player) {
    // The flag is only touched when there is a Facebook id, as the second condition is not
    // evaluated otherwise. So the coins come once, with the first call after the id is there.
    if (!player.facebookId.isEmpty() && !std::exchange(player.hasFacebookCoins, true))
        player.cash += _catalogue.rules.int32("facebookCoins");
    QJsonObject data;
    // Must come before the records: it sets the weeks by which the wins are counted and may add
    // power-ups, and both are sent below.
    if (beginWeek(player))
        data["pvpReset"] = true;
    data["user"] = record(player);
    data["pvp"] = _challenges.challengesOf(player);
    data["timestamp"] = player.week;
    data["quizToCreate"] = _catalogue.rules.value("quizToCreate");
    return data;
}

QJsonObject PlayerData::record(const Player &player) const {
    // The settings are the base, so a setting with the name of a key below is overwritten in the
    // answer.
    QJsonObject record = player.settings;
    QJsonArray playlists;
    for (const QString &id : player.playlists)
        if (const Playlist *playlist = _catalogue.playlist(id))
            playlists << _films.playlist(*playlist, player);
    record["id"] = player.id;
    record["login"] = player.username;
    record["email"] = player.emails.isEmpty() ? QJsonValue() : player.emails.first();
    record["firstName"] = player.firstName;
    record["lastName"] = player.lastName;
    record["gender"] = player.gender;
    if (!player.facebookId.isEmpty())
        record["fuid"] = player.facebookId;
    record["created"] = player.created;
    record["cash"] = player.cash;
    record["powerups"] = player.powerups;
    record["playlists"] = playlists;
    record["bestWeeklyScore"] = player.bestWeeklyScore;
    record["tutoCount"] = player.quizzes;
    record["flags"] = player.flags;
    return record;
}

// Both back ends share their accounts, so the player is already there; only the game is new.
QJsonObject PlayerData::join(const Call &call) {
    Player &player = call.player();
    const bool isNew = !std::exchange(player.hasJoined, true);
    // The gifts replace what the player had, so they must be set before all adds the Facebook
    // coins: 100 as a gift and 50 for Facebook make 150. The other way round the 50 would be lost.
    if (isNew) {
        const JsonReader gifts = _catalogue.rules.object("newPlayer");
        player.cash = gifts.int32("cash");
        player.powerups = gifts.int32("powerUps");
        player.playlists = gifts.texts("playlists");
        player.flags["StartTutorial"] = 1;
    }
    // Kept from before the call, as all sets the flag itself; only the change from false to true
    // shows that the coins were paid just now.
    const bool hadFacebookCoins = player.hasFacebookCoins;
    QJsonObject data = all(player);
    data["isNewPlayer"] = isNew;
    if (player.hasFacebookCoins && !hadFacebookCoins) { // no other notice tells of them
        data["showBonus"] = "coin";
        data["bonusAmount"] = _catalogue.rules.int32("facebookCoins");
    }
    return data;
}

// Closes the week in which the player was last seen, once, and tells whether anybody won a quiz in
// his challenges then. A week is known by its end; the same end, or 0 for a player without an
// earlier week, changes nothing else.
bool PlayerData::beginWeek(Player &player) {
    const qint64 last = std::exchange(player.week, endOfWeek(now()));
    if (last == player.week || last == 0)
        return false;
    player.previousWeek = last;
    player.bestWeeklyScore = 0;
    bool hasPlayed = false;
    for (const auto &[id, challenge] : _state.challenges) {
        const int own = challenge.wins(player.id, last), other = challenge.wins(challenge.other(player.id), last);
        hasPlayed |= challenge.has(player.id) && own + other > 0;
        // One power-up for each challenge that was not lost: 3 to 3 earns one for either player, 0
        // to 0 none.
        if (challenge.has(player.id) && own > 0 && own >= other)
            ++player.powerups;
    }
    return hasPlayed;
}

} // namespace backend
