/*
 * Shows a player's liked films, sorted by title or director, while further pages of them still
 * arrive. The constructor asks ProfileController for the rest, and onLikedSongsUpdated() renders
 * again, which merges the newcomers into the order and moves the bar on. Once the bar is at its
 * last frame it fades and the title takes its place. Whether the bar is visible doubles as the
 * sign that this is still to be done.
 */
#include "ui/screens/people/LikedSongScreen.h"

#include "clips/Clips.h"
#include "logic/controller/ProfileController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/pictures/PictureManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/writeName.h"
#include "util/Tween.h"
#include "util/UIUtils.h"

LikedSongScreen::LikedSongScreen(std::shared_ptr<ProfileDetails> profile)
    : SortedListScreen("PlaylistOwnedTop", {{"masteredTab", "TITLE_TAB"}, {"sentTab", "ARTIST_TAB"}},
                       AnalyticsConstants::SHOW_PROFILE_MOVIES_EVENT)
    , _profile(std::move(profile))
    , _progress(Clips::make("ProfileProgressBar")) {
    setTitle("LIKED_SONGS_LABEL");
    _header->child("headerText")->visible = false;
    _progress->x = (UIUtils::DEFAULT_WIDTH - _progress->canvas().width()) / 2;
    _progress->y = 27;
    _header->add(_progress);
    Game::instance().profileController->fetchAdditionalSongDetails(_profile, ProfileDetails::PROFILE_LIKES_MODE);
}

void LikedSongScreen::refresh() {
    // If everything is there already, the title shows at once. Hiding the bar before the base
    // class goes on keeps render() from starting a fade, as that needs a visible bar.
    _isFading = false;
    if (progressFrame() == _progress->totalFrames())
        showTitle();
    SortedListScreen::refresh();
}

void LikedSongScreen::goBack() {
    PictureManager::resetArtwork();
    SortedListScreen::goBack();
}

void LikedSongScreen::render() {
    SortedListScreen::render();
    const int frame = progressFrame(), last = _progress->totalFrames();
    _progress->gotoAndStop(frame);
    // Frame 1 stands for 0%, so frame 43 reads 42%. The last frame reads 100% whatever its number.
    write(*_progress, "amount", QString::number(frame == last ? 100 : frame - 1) + '%');
    // Updates may still come during the delay and the fade; _isFading keeps them from starting a
    // second one.
    if (frame == last && _progress->visible && !_isFading)
        fadeOutProgress();
}

RowList::Entries LikedSongScreen::sort(int tab) {
    const auto isBefore = [key = tab == TITLE_STATE ? &Movie::title : &Movie::director](const auto &one,
                                                                                        const auto &other) {
        return ((*one).*key).compare((*other).*key, Qt::CaseInsensitive) < 0;
    };
    // Page after page comes to thousands that stand in their order already.
    auto &films = _profile->likes;
    // Only what follows the sorted beginning is sorted, then both parts are merged. B D F A C
    // splits before A and becomes A B C D F. The three calls must share isBefore. After a change
    // of tab the sorted beginning is usually short, and the same steps sort nearly the whole list.
    const auto added = std::is_sorted_until(films.begin(), films.end(), isBefore);
    std::stable_sort(added, films.end(), isBefore);
    std::inplace_merge(films.begin(), added, films.end(), isBefore);
    // The rows hold a copy of the list, so a page that is merged in later does not shift the films
    // under them.
    return {.count = int(_profile->likes.size()),
            .drawing = "MusicCompatibilityLikeItem",
            .fill = [films = _profile->likes](Clip &row, int entry) { showFilm(row, *films[size_t(entry)]); }};
}

void LikedSongScreen::showFilm(Clip &row, const Movie &film) {
    writeName(row, "songTitle", film.title);
    auto &title = *row.child<Text>("songTitle"); // one line or two
    title.y = (row.canvas().height() - title.textHeight()) / 2;
}

int LikedSongScreen::progressFrame() const {
    const int total = _profile->numberOfLikes, last = _progress->totalFrames();
    // Keeps a total of 0 out of the division below. It also finishes the bar when the server has
    // no more films although fewer came than numberOfLikes says.
    if (total == 0 || _profile->getHasReachedSongListEnd(ProfileDetails::PROFILE_LIKES_MODE))
        return last;
    // 300 films of 700 give 42 + 1 = frame 43. The cap covers more films than were announced.
    return std::min(int(_profile->likes.size()) * 100 / total + 1, last);
}

void LikedSongScreen::fadeOutProgress() {
    constexpr double DELAY = 2000, DURATION = 20 * 1000 / 24.;
    // Set before the delay and not when the tween starts, since render() may run in between.
    _isFading = true;
    _context.after(DELAY, [this] {
        Tween::tweenProperty(_context, _progress.get(), &Node::alpha, 1, 0, DURATION).onSuccess([this] {
            showTitle();
        });
    });
}

void LikedSongScreen::showTitle() {
    _progress->visible = false;
    _header->child("headerText")->visible = true;
}
