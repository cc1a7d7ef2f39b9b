#pragma once
#include "logic/records/ProfileDetails.h"
#include "ui/screens/people/SortedListScreen.h"

// The films that a player likes. They come page by page; until all are there, a bar in the place of the title tells how
// many have come.
class LikedSongScreen final : public SortedListScreen {
public:
    explicit LikedSongScreen(std::shared_ptr<ProfileDetails> profile);

    void onLikedSongsUpdated() { render(); }

private:
    enum State { TITLE_STATE, ARTIST_STATE }; // a tab each

    void refresh() override;
    void render() override;
    void goBack() override;
    RowList::Entries sort(int tab) override;
    static void showFilm(Clip &row, const Movie &film);

    // The last one when all have come, or when the server has no more of them.
    int progressFrame() const;
    void fadeOutProgress();
    void showTitle();

    const std::shared_ptr<ProfileDetails> _profile;
    const std::shared_ptr<Clip> _progress;
    bool _isFading = false;
};
