/*
 * Draws a limited set of the user's own playlists at random and fetches one featured playlist
 * beside them. Each draw looks at the one before it to bring variety, while the featured playlist
 * arrives later through a callback and expires by the time of its request. Logging out drops both.
 */
#include "logic/quiz/PlaylistPick.h"

#include "logic/Game.h"
#include "logic/Logger.h"
#include "platform/data/Random.h"

PlaylistPick::PlaylistPick(Game &game)
    : AbstractController(game) {
    game.loggedOut.add([this] {
        _shuffled.clear();
        _featured.reset();
        expireFeatured();
    });
}

// Those of the last time come back only when there are not enough others, or when one of them is asked for.
void PlaylistPick::shuffle(const Genres &forcedPlaylists) {
    Genres candidates = _game.getUser()->getGenres(), last = std::exchange(_shuffled, {});
    // Only the first of the user's playlists that is among the forced ones is sure of a place, at
    // the front. It leaves the candidates so that it cannot be drawn twice.
    const auto forced = std::ranges::find_if(candidates, [&](const auto &candidate) {
        return std::ranges::find(forcedPlaylists, candidate->id, &Genre::id) != forcedPlaylists.end();
    });
    if (forced != candidates.end()) {
        _shuffled.push_back(*forced);
        candidates.erase(forced);
    }
    // Takes out playlists of the last draw, from its end, while more than enough remain. If the
    // limit were 3, five candidates would lose the last two of an earlier draw of three, and the
    // first could return.
    for (; !last.empty() && _shuffled.size() + candidates.size() > Genre::MAX_GENRES; last.pop_back())
        std::erase_if(candidates, [&](const auto &candidate) { return candidate->id == last.back()->id; });
    std::ranges::copy(Random::shuffleArray(std::move(candidates)), std::back_inserter(_shuffled));
    _shuffled.resize(std::min<size_t>(_shuffled.size(), Genre::MAX_GENRES));
}

bool PlaylistPick::isFeaturedExpired() const {
    constexpr double FEATURED_PLAYLIST_EXPIRATION = 3600'000;
    return !_featuredSince || World::current().clock.now() - *_featuredSince > FEATURED_PLAYLIST_EXPIRATION;
}

void PlaylistPick::fetchFeatured() {
    const QString displayed = _featured && !isFeaturedExpired() ? _featured->ref : QString();
    _featured.reset();
    // Stamped at the request and not at the answer, so after a failed fetch it also takes an hour
    // until isFeaturedExpired is true again.
    _featuredSince = World::current().clock.now();
    _game.serverCallManager.getFeaturedPlaylist(_game.getUserId(), displayed, [this](const JsonReader &answer) {
        if (answer.isSent("error"))
            Logger::error("Featured Playlist Error", answer.text("error"));
        else if (answer.isSent("featuredPlaylist"))
            _featured.emplace(answer.object("featuredPlaylist"));
    });
}
