/*
 * Shows one playlist with its price and mastery, and pages through its films. The view stays
 * hidden until updateWithPlaylist() brings the record and the first films. From then on turnTo()
 * covers the films and asks the shop controller for a page, updateWithSongs() stores the answer,
 * and a repeating tick uncovers the rows once the answer is there and the wait was long enough.
 * The page number, the cover and the flag for received films tie these steps together.
 */
#include "ui/screens/shop/PlaylistInfoScreen.h"

#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/ShopController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/pictures/PictureManager.h"
#include "logic/records/MasteryManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "ui/pictures/showArtwork.h"
#include "ui/screens/shop/offer.h"
#include "ui/screens/shop/ReplayMusicButtonManager.h"
#include "ui/UIColor.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

constexpr int ROWS = 5;
constexpr QSizeF COVER(61.55, 91.4);
constexpr QRectF SONGS(17, 301, 606, 517);
constexpr auto TIMED_EVENT = AnalyticsConstants::SHOW_PLAYLIST_INFO_EVENT;

} // namespace

PlaylistInfoScreen::PlaylistInfoScreen(const QString &playlistId, const QString &refScreen,
                                       bool shouldAskToStartChallenge)
    : PageScreen("MoreHeader")
    , _playlistId(playlistId)
    , _view(Clips::make("PlaylistInformation")) {
    Game::instance().trackerManager->startTimedEvent(TIMED_EVENT);
    setTitle("PLAYLIST_DETAIL_TITLE");
    // All of it fits on the stage.
    _view->scaleX = _view->scaleY = UIUtils::scaleRatio() / UIUtils::widthRatio();
    // Centres the scaled view: at a scale of 0.8 a tenth of the width is left on either side.
    _view->x = UIUtils::DEFAULT_WIDTH * (1 - _view->scaleX) / 2;
    // Keeps the unfilled fields and the arrows out of sight until the playlist is there.
    _view->visible = false;
    _content->add(_view);
    onTap(*_view, {{"leftArrow", [this] { turnTo(_page - 1); }},
                   {"rightArrow", [this] { turnTo(_page + 1); }},
                   {"purchaseButton", [=, this] {
                        // The playlist is read at the time of the tap, so a record that was
                        // replaced meanwhile is the one bought.
                        Game::instance().shopController->makePlaylistPurchase(_playlist, refScreen,
                                                                              shouldAskToStartChallenge);
                    }}});
}

void PlaylistInfoScreen::refresh() {
    // Does nothing before the playlist has come, as refresh() can run earlier than
    // updateWithPlaylist(). Ownership is read from the user again each time, since the record may
    // be older than a purchase.
    const auto show = [this] {
        if (!_playlist)
            return;
        _playlist->isOwned = Game::instance().getUser()->isOwningGenreId(_playlistId);
        showPlaylist();
    };
    _context.add(Game::instance().shopController->purchases.changed, show);
    show(); // it may have been bought on another page

    // Asks for the same page once more; turnTo() also replaces the cover and the ticks that were
    // left.
    if (_paging) // its answer may have come while another screen showed
        turnTo(_page);
}

void PlaylistInfoScreen::departed() {
    auto &samples = ReplayMusicButtonManager::instance();
    samples.stopSongPlayback();
    // Taking the list empties it, so the same samples are not reported twice. Playback stops
    // first, so that the report comes after its end.
    Game::instance().quizController->trackPlaybackSamples(samples.getPlayBackTrackingInfo());
    Game::instance().trackerManager->stopTimedEvent(TIMED_EVENT);
    PageScreen::departed();
}

void PlaylistInfoScreen::updateWithPlaylist(const std::shared_ptr<Genre> &playlist) {
    if (playlist->id != _playlistId)
        return;
    _playlist = playlist;
    // The first page comes with the playlist itself, and needs no request.
    _songs = playlist->movies;
    _view->visible = true;
    fill(*_view, {{"playlistInfoDescription", "PLAYLIST_INFO_DESCRIPTION"}});
    showPlaylist();
    showPicture();
    showSongs();
    // It is not known yet whether a second page exists. The right arrow is enabled all the same,
    // and updateWithSongs() turns back if that page is empty.
    setArrows(true);
}

// Takes over the new record but leaves the films alone, so the player stays on the page that was
// open.
void PlaylistInfoScreen::hasBoughtPlaylist(const std::shared_ptr<Genre> &playlist) {
    if (playlist->id != _playlistId)
        return;
    _playlist = playlist;
    showPlaylist();
}

void PlaylistInfoScreen::showPlaylist() {
    writeName(*_view, "playlistTitle", _playlist->name);
    fill(*_view, {{"newButton.textfield", "NEW_LABEL"}});
    _view->child("newButton")->visible = _playlist->createdAt > 0;
    const MasteryItem mastery = MasteryManager::getMasteryFromXp(_playlist->user_xp);
    _view->child<MasteryMeter>("stars")->setLevelAndCompletion(mastery.level, mastery.completion);
    showOffer(*_view, "purchaseButton", *_playlist);
}

void PlaylistInfoScreen::showPicture() {
    constexpr QSizeF PICTURE(120, 120);
    constexpr double INSET = 10;
    Node &holder = *_view->child("playlistPicture");
    PictureManager::loadImage(_playlist->picUrl, intoHolder(holder, PICTURE));
    // Moves the first child of the holder, so the picture's node must be in it by now.
    holder.children().front()->x = holder.children().front()->y = INSET;
}

// The view has five fixed rows, song0 to song4. With three films the last two are hidden, which
// also clears what a fuller page had left there.
void PlaylistInfoScreen::showSongs() {
    PictureManager::resetArtwork();
    for (int i = 0; i < ROWS; ++i) {
        auto &row = *_view->child<Clip>("song" + QByteArray::number(i));
        row.visible = i < int(_songs.size());
        if (row.visible)
            showSong(row, *_songs[size_t(i)]);
    }
}

void PlaylistInfoScreen::showSong(Clip &row, const Movie &song) const {
    // A title of 30 characters stays whole; one of 31 becomes its first 28 and three dots.
    constexpr int LONGEST = 30, LENGTH_WHEN_CUT = 28;
    write(row, "title", song.title.size() > LONGEST ? song.title.left(LENGTH_WHEN_CUT) + "..." : song.title);
    writeCredit(row, "actor", "ACTOR_LABEL", song.getActors());
    writeCredit(row, "director", "DIRECTOR_LABEL", song.getDirectors());
    showArtwork(*row.child("cover")->child("movieCover"), song, COVER);
}

// Starts the change to a page, and can be called again before the last change is done. The old
// films stay in their rows under the cover until the ticks replace them.
void PlaylistInfoScreen::turnTo(int page) {
    constexpr int TICKS_AT_LEAST = 5;
    _page = page;
    // Must be cleared before the request, or the films of the former page would pass for the
    // answer.
    _songsReceived = false;
    setArrows(true); // quick taps find no page before the first
    // A second tap during the wait drops the former cover and its ticks, so there is one of each
    // at a time, and the wait starts from zero.
    if (_paging) {
        _paging->removeFromParent();
        _ticks->remove();
    }
    const auto cover = std::make_shared<Shape>();
    cover->draw(rectangle(SONGS, 0, 20), UIColor::OVERLAY);
    const auto wheel = Clips::make("RotatingLoadingWheelCentered");
    wheel->x = SONGS.center().x();
    wheel->y = SONGS.center().y();
    cover->add(wheel);
    _view->add(_paging = cover);

    // Looks once per 1000 whether the films may show. An answer after two ticks waits for the
    // fifth; one that comes between the seventh and the eighth shows at the eighth.
    _ticks = _context.every(1000, [this, ticks = 0]() mutable {
        if (++ticks < TICKS_AT_LEAST || !_songsReceived)
            return;
        _ticks->remove();
        // Clears the field as well, which tells refresh() and turnTo() that no change is under
        // way.
        std::exchange(_paging, nullptr)->removeFromParent();
        showSongs();
    });
    Game::instance().shopController->fetchSongsForPlaylistInfo(_playlistId, page);
}

void PlaylistInfoScreen::updateWithSongs(const MovieList &songs, bool hasReachedEnd) {
    // An empty page 4 leads to a new request for page 3, and so on down. Page 0 is accepted even
    // when empty, so this comes to an end.
    if (songs->empty() && _page > 0)
        return turnTo(_page - 1); // quick taps have led past the end
    // The films are only stored here; the rows change when the ticks lift the cover.
    _songs.assign(songs->begin(), songs->end());
    _songsReceived = true;
    setArrows(!hasReachedEnd);
}

// The left arrow follows from the page number, so that must be set before the call. Look and
// tappability change together.
void PlaylistInfoScreen::setArrows(bool hasNext) {
    const auto setEnabled = [this](const char *arrow, bool isEnabled) {
        auto &key = *_view->child<Clip>(arrow);
        key.gotoAndStop(isEnabled ? "normal" : "disabled");
        setTappable(key, isEnabled);
    };
    setEnabled("leftArrow", _page > 0);
    setEnabled("rightArrow", hasNext);
}
