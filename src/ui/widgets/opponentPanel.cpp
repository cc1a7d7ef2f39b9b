/*
 * Fills the parts that drawings of an opponent share: name, place and VIP icon, the compatibility
 * meter, and up to four rows of best playlists. Parts are found by name, so the drawings must use
 * the same names. An opponent without playlists gets the texts for a new player instead of the
 * rows.
 */
#include "ui/widgets/opponentPanel.h"

#include "clips/MasteryMeter.h"
#include "logic/records/MasteryManager.h"
#include "logic/records/OpponentDetails.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/widgets/MusicCompatibilityManager.h"
#include "ui/writeName.h"

namespace {
constexpr size_t MOST_PLAYLISTS = 4;
}

void showOpponent(Node &panel, const OpponentDetails &opponent) {
    writeName(panel, "oppName", opponent.name);
    writeName(panel, "oppLocation", opponent.location);
    panel.child("vipIcon")->visible = opponent.isVip;
}

void showCompatibility(Clip &meter, int percent, bool isOnDark) {
    // The number and frame are still set at 0 percent, but the meter stays hidden.
    meter.visible = percent > 0;
    Text &number = *meter.child<Text>("amount");
    isOnDark ? MusicCompatibilityManager::setCompatibilityNumberForDarkBackground(percent, meter, number)
             : MusicCompatibilityManager::setCompatibilityNumber(percent, meter, number);
}

void showBestPlaylists(Node &panel, Node &rows, const OpponentDetails &opponent) {
    const auto &playlists = opponent.bestPlaylists;
    fill(panel, {{"mostMasteredPlaylists", "MOST_MASTERED_PLAYLISTS"}, {"newPlayer", "NEW_TRIVELLA_PLAYER"}});
    panel.child("newPlayer")->visible = playlists.empty();
    // Not every panel has this invitation, so it is looked up before it is filled.
    if (Node *const invitation = panel.child("playWithThem")) {
        fill(panel, {{"playWithThem", "PLAY_WITH_THEM"}});
        invitation->visible = playlists.empty();
    }
    panel.child("mostMasteredPlaylists")->visible = panel.child("separators")->visible = !playlists.empty();
    // Goes through all four rows even when there are fewer playlists, so that rows filled for an
    // earlier opponent are hidden: with two playlists, rows 2 and 3 disappear.
    for (size_t i = 0; i < MOST_PLAYLISTS; ++i) {
        const QByteArray row = QByteArray::number(i);
        auto &stars = *rows.child<MasteryMeter>("stars" + row);
        const bool isThere = i < playlists.size();
        rows.child("playlistName" + row)->visible = stars.visible = isThere;
        // The list has no entry for this row, so nothing below may read it.
        if (!isThere)
            continue;
        writeName(rows, "playlistName" + row, playlists[i]->name);
        // The stars come from the experience that the opponent gained in this playlist, turned
        // into a level and how far it is completed.
        const MasteryItem mastery = MasteryManager::getMasteryFromXp(playlists[i]->user_xp);
        stars.setLevelAndCompletion(mastery.level, mastery.completion);
    }
}

void hideBestPlaylists(Node &panel, Node &rows) {
    for (const char *part : {"mostMasteredPlaylists", "separators", "newPlayer", "playWithThem"})
        panel.child(part)->visible = false;
    // The same row names as when filling, so a later call that shows playlists makes these parts
    // visible again.
    for (size_t i = 0; i < MOST_PLAYLISTS; ++i)
        for (const char *part : {"playlistName", "stars"})
            rows.child(part + QByteArray::number(i))->visible = false;
}
