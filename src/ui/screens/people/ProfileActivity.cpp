/*
 * Fills the tiles of a profile page with numbers and small pictures and sends taps on them to the
 * controllers. The constructor writes the labels and sets up the taps once; show() then brings a
 * profile and may be called again for another. It fills the tiles and decides which are visible,
 * and as its last step stacks them without gaps. The tiles belong to the caller and must outlive
 * this object, which keeps a reference to them.
 */
#include "ui/screens/people/ProfileActivity.h"

#include "clips/Clips.h"
#include "clips/MusicCompatibilityButton.h"
#include "clips/ToggleButton.h"
#include "logic/controller/AchievementController.h"
#include "logic/controller/ProfileController.h"
#include "logic/Game.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/MusicCompatibilityManager.h"
#include "ui/widgets/opponentPanel.h"

namespace {

// These limits hold for the pictures alone; the amounts on the tiles count everything.
constexpr size_t MAX_CURRENT_OPPONENTS_DISPLAYED = 7;
constexpr int MAX_LIKED_SONGS_DISPLAYED = 5;

// An empty row of pictures on a tile, in place of the one before. Taps on it are taps on the tile.
Node &newRow(Node &tile, QPointF place) {
    // show() can run many times on the same tiles. Without this the new pictures would pile up on
    // the old ones.
    if (Node *const former = tile.child("row"))
        former->removeFromParent();
    const auto row = tile.addNew<Node>();
    row->name = "row";
    row->x = place.x();
    row->y = place.y();
    setTappable(*row, false);
    return *row;
}

// The row shares ownership of the picture, so callers may let go of the pointer they get.
std::shared_ptr<Clip> addTo(Node &row, const QByteArray &drawing, double x, double scale) {
    const auto picture = Clips::make(drawing);
    picture->x = x;
    picture->scaleX = picture->scaleY = scale;
    row.add(picture);
    return picture;
}

} // namespace

ProfileActivity::ProfileActivity(Node &tiles, std::shared_ptr<PvPStatus> challenge)
    : _tiles(tiles)
    , _challenge(std::move(challenge)) {
    fill(tiles, {{"musicCompatibility.textfield", "MUSIC_COMPATIBILITY_LABEL"},
                 {"opponents.textfield", "CURRENT_OPPONENTS_LABEL"},
                 {"likes.textfield", "LIKED_SONGS_LABEL"},
                 {"noLikes.textfield", "LIKED_SONGS_LABEL"},
                 {"playlists.textfield", "PLAYLISTS_OWNED_LABEL"},
                 {"achievements.textfield", "ACHIEVEMENTS_TITLE"},
                 {"highScore.allTimeTextfield", "ALL_TIME_HIGH_SCORE_LABEL"},
                 {"highScore.weeklyTextfield", "WEEKLY_HIGH_SCORE_LABEL"}});
    const Game &game = Game::instance();
    ProfileController &profiles = *game.profileController;
    // The handlers read _profile when tapped, so they follow each show() without being set again,
    // but show() must have run before the first tap. What they capture by reference is the game
    // and its controller, not locals of this constructor.
    onTap(tiles,
          {{"musicCompatibility", [&, this] { profiles.showMusicCompatibilityPopup(_profile->musicCompatibility); }},
           {"opponents", [&, this] { profiles.showCurrentOpponents(_profile); }},
           {"likes", [&, this] { profiles.showLikes(_profile); }},
           {"noLikes", [&, this] { profiles.showPopupWhenProfileHasNoLike(_challenge); }},
           {"playlists", [&, this] { profiles.showPlaylists(_profile); }},
           {"achievements",
            [&, this] {
                // Only the user's own achievements come from the controller itself; for others the
                // list in the profile is passed on.
                if (_profile->id == game.getUserId())
                    game.achievementController->showAchievements();
                else
                    game.achievementController->showFriendAchievements(_profile->achievements);
            }},
           {"highScore", [this] { showHighScore(); }}});
}

void ProfileActivity::show(const Profile &profile, bool isOwn) {
    _profile = profile;
    auto &taste = *_tiles.child<MusicCompatibilityButton>("musicCompatibility");
    taste.setIsHighRange(MusicCompatibilityManager::isHighRange(profile->musicCompatibility));
    showCompatibility(*taste.child<Clip>("compatibility"), profile->musicCompatibility);
    // A player has no compatibility with themselves. The tile is still filled, but hidden.
    taste.visible = !isOwn;
    showOpponents();
    showLikes();
    write(_tiles, "playlists.amount", QString::number(profile->playlists.size()));
    write(_tiles, "achievements.amount",
          QString("%1/%2").arg(profile->getAchievementsEarned()).arg(profile->achievements.size()));
    showHighScore();
    // Has to come last: it reads the visibility that the compatibility tile and showLikes() have
    // just set.
    stack();
}

void ProfileActivity::showOpponents() {
    constexpr double DISTANCE = 83, SCALE = 0.9;
    auto &opponents = _profile->opponents;
    // This reorders the vector inside the shared profile, not a copy. Code that needs another
    // order has to sort for itself.
    std::ranges::stable_sort(opponents, {}, [](const auto &each) { return each->facebookId; });
    write(_tiles, "opponents.amount", QString::number(opponents.size()));
    Node &row = newRow(*_tiles.child("opponents"), {19, 58});
    // At most seven pictures, 83 apart: the last begins at 6 * 83 = 498 within the row, which is
    // 517 on the tile.
    for (size_t i = 0; i < std::min(opponents.size(), MAX_CURRENT_OPPONENTS_DISPLAYED); ++i)
        PlayerPicture::ofStranger(opponents[i]->id, opponents[i]->facebookId)
            .showIn(*addTo(row, "LoadingProfilePhoto", double(i) * DISTANCE, SCALE));
}

// The films come a little later than their number.
void ProfileActivity::showLikes() {
    constexpr double DISTANCE = 120, SCALE = 0.84;
    constexpr QSizeF COVER(70, 101);
    // The number decides here, not the films that have arrived. With 12 likes and 3 films so far
    // there are five covers: three load their artwork and two stay as drawn.
    const int count = _profile->numberOfLikes;
    // One of the two tiles gives way to the other, and stack() closes the space of the hidden one.
    _tiles.child("likes")->visible = count > 0;
    _tiles.child("noLikes")->visible = count == 0;
    write(_tiles, "likes.amount", QString::number(count));
    write(_tiles, "noLikes.amount", "0");
    Node &row = newRow(*_tiles.child("likes"), {30, 60});
    for (int i = 0; i < std::min(count, MAX_LIKED_SONGS_DISPLAYED); ++i) {
        const auto cover = addTo(row, "MovieCover", i * DISTANCE, SCALE);
        // Keeps the index inside the list while it is still shorter than the number.
        if (size_t(i) < _profile->likes.size())
            PictureManager::loadArtwork(*_profile->likes[size_t(i)], intoHolder(*cover->child("picture"), COVER));
    }
}

// Called by show() and by a tap on the tile. The choice between the two scores is kept in the
// toggle button, so a new profile is shown with the one last chosen.
void ProfileActivity::showHighScore() {
    const bool isWeekly = _tiles.child<ToggleButton>("highScore")->getState() == ToggleButton::SELECTED;
    write(_tiles, "highScore.scoreTextfield",
          QString::number(isWeekly ? _profile->weeklyHighScore : _profile->highScore));
}

// Those that are hidden leave no gap.
void ProfileActivity::stack() {
    constexpr double GAP = 6;
    double y = 0;
    // The names stand in the order from top to bottom, and a new tile needs its place here. A
    // hidden tile gets a position but adds nothing to y: without the compatibility tile, opponents
    // also start at 0, and if they are 150 high the next tile stands at 156.
    for (const char *name :
         {"musicCompatibility", "opponents", "likes", "noLikes", "playlists", "achievements", "highScore"}) {
        auto &tile = *_tiles.child<Clip>(name);
        tile.y = y;
        if (tile.visible)
            y += tile.canvas().height() + GAP;
    }
}
