#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/PageScreen.h"

// One playlist: what it costs, and its films, five at a time.
class PlaylistInfoScreen final : public PageScreen {
public:
    PlaylistInfoScreen(const QString &playlistId, const QString &refScreen, bool shouldAskToStartChallenge);

    // Each ignores what belongs to another playlist.
    void updateWithPlaylist(const std::shared_ptr<Genre> &playlist);
    void hasBoughtPlaylist(const std::shared_ptr<Genre> &playlist);
    void updateWithSongs(const MovieList &songs, bool hasReachedEnd);

private:
    void refresh() override;
    void departed() override;

    void showPlaylist();
    void showPicture();
    void showSongs();
    void showSong(Clip &row, const Movie &song) const;
    void turnTo(int page);
    void setArrows(bool hasNext);

    const QString _playlistId;
    const std::shared_ptr<Clip> _view;
    std::shared_ptr<Genre> _playlist; // none until it comes
    std::vector<std::shared_ptr<const Movie>> _songs;
    int _page = 0;
    NodePtr _paging; // covers the films until the next ones show
    SlotPtr _ticks;
    bool _songsReceived = false;
};
