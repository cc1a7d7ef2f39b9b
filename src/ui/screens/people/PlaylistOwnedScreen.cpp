/*
 * Lists a profile's playlists, sorted by experience or by how often they were sent, the greater
 * number first. Sorting works on the profile's own vector, and the rows get a copy of the result.
 */
#include "ui/screens/people/PlaylistOwnedScreen.h"

#include "clips/MasteryMeter.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/MasteryManager.h"
#include "ui/fill.h"
#include "ui/writeName.h"

PlaylistOwnedScreen::PlaylistOwnedScreen(std::shared_ptr<ProfileDetails> profile)
    : SortedListScreen("PlaylistOwnedTop", {{"masteredTab", "MASTERED_TAB"}, {"sentTab", "SENT_TAB"}},
                       AnalyticsConstants::SHOW_PROFILE_PLAYLISTS_EVENT)
    , _profile(std::move(profile)) {
    setTitle("PLAYLISTS_OWNED_LABEL");
}

void PlaylistOwnedScreen::arrived() {
    // The tab is set before the base class does its part and the scrolling comes after it, so
    // nothing is left of an earlier visit.
    _tab = MOST_MASTERED_STATE;
    SortedListScreen::arrived();
    _scroller.scrollToTop();
}

RowList::Entries PlaylistOwnedScreen::sort(int tab) {
    // The sort is stable: playlists with equal numbers keep the order of the tab before. Those
    // sent 0 times, for instance, stay sorted by experience when the player changes from the first
    // tab to the second.
    std::ranges::stable_sort(_profile->playlists, std::greater(), [tab](const auto &playlist) {
        return tab == MOST_MASTERED_STATE ? playlist->user_xp : playlist->sentNumber;
    });
    return {.count = int(_profile->playlists.size()),
            .drawing = "PlaylistOwnedItem",
            .fill = [playlists = _profile->playlists](Clip &row, int entry) {
                showPlaylist(row, *playlists[size_t(entry)]);
            }};
}

void PlaylistOwnedScreen::showPlaylist(Clip &row, const Genre &playlist) {
    writeName(row, "playlistName", playlist.name);
    write(row, "sentNumber", QString::number(playlist.sentNumber));
    fill(row, {{"sentTextfield", "SENT_LABEL"}});
    // The stars are worked out from the experience points, both the level reached and the way to
    // the next.
    const MasteryItem mastery = MasteryManager::getMasteryFromXp(playlist.user_xp);
    row.child<MasteryMeter>("stars")->setLevelAndCompletion(mastery.level, mastery.completion);
}
