#pragma once
#include "logic/records/ProfileDetails.h"
#include "ui/screens/people/SortedListScreen.h"

// The playlists of a player: how well they know them, and how often they have sent each. It always begins anew.
class PlaylistOwnedScreen final : public SortedListScreen {
public:
    explicit PlaylistOwnedScreen(std::shared_ptr<ProfileDetails> profile);

private:
    enum State { MOST_MASTERED_STATE, MOST_SENT_STATE }; // a tab each

    void arrived() override;
    RowList::Entries sort(int tab) override;
    static void showPlaylist(Clip &row, const Genre &playlist);

    const std::shared_ptr<ProfileDetails> _profile;
};
