#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/FeaturedPlaylist.h"
#include "logic/records/Genre.h"

// The playlists from which the player picks that of a new quiz: some of their own, and one more that the server offers
// for an hour.
class PlaylistPick final : public AbstractController {
public:
    using Genres = std::vector<std::shared_ptr<Genre>>;

    explicit PlaylistPick(Game &game);

    void shuffle(const Genres &forcedPlaylists);
    const Genres &getShuffled() const { return _shuffled; }

    const std::optional<FeaturedPlaylist> &getFeatured() const { return _featured; }
    void fetchFeatured();
    void expireFeatured() { _featuredSince.reset(); }
    bool isFeaturedExpired() const;

private:
    Genres _shuffled;
    std::optional<FeaturedPlaylist> _featured;
    std::optional<double> _featuredSince; // its last fetch, by the clock
};
