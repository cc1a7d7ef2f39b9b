/*
 * Introduces a new player to the playlists before the usual choice. The drawing zooms in while up
 * to six playlists are shown, and a tap on the button plays the drawing on to the part for
 * picking. When the drawing reports that part with its own event, the header changes; the base
 * class handles the picking itself.
 */
#include "ui/screens/pick/SelectGenreTutorialScreen.h"

#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/intoHolder.h"
#include "ui/writeName.h"

namespace {

constexpr int PLAYLISTS = 6;

} // namespace

SelectGenreTutorialScreen::SelectGenreTutorialScreen()
    : BaseSelectGenreScreen("PickGenreTutorial") {
    fill(*_pickGenreUI, {{"titleText", "SELECT_GENRE_TUTO_TITLE"},
                         {"headerText", "SELECT_GENRE_TUTO_HEADER", "{nb}", QString::number(PLAYLISTS)},
                         {"awesomeBTN.textfield", "BONUS_POPUP_BUTTON"},
                         {"shuffleText", "SHUFFLE_DESCRIPTION"}});
    showOwnPlaylists();
    onTap(*_pickGenreUI, "awesomeBTN", [this] { _pickGenreUI->gotoAndPlay("pickPlaylist"); });
    _pickGenreUI->on("PICK_PLAYLIST_ADDED", [this] { fill(*_pickGenreUI, {{"headerText", "PLAYLIST_TITLE"}}); });
    zoomIn();
}

void SelectGenreTutorialScreen::showOwnPlaylists() {
    static constexpr QSizeF PICTURE(90, 90);
    // The first picture is asked for after 500 milliseconds and the sixth after 750.
    constexpr double ALL_HAVE_COME = 500, APART = 50; // milliseconds
    const auto &genres = Game::instance().quizController->getAllGenres();
    for (int i = 0; i < PLAYLISTS; ++i) {
        Node &tile = *_pickGenreUI->child("playlist" + QByteArray::number(i));
        // Tiles without a playlist are hidden, so fewer than six genres do no harm.
        tile.visible = i < int(genres.size());
        if (!tile.visible)
            continue;
        const Genre &genre = *genres[size_t(i)];
        writeName(tile, "text", genre.name);
        verticalCenterTextfield(*tile.child<Text>("text"));
        // One after the other: each has to be made smaller first.
        _context.after(ALL_HAVE_COME + i * APART, [url = genre.picUrl, holder = tile.child("picture")] {
            PictureManager::loadImage(url, intoHolder(*holder, PICTURE));
        });
    }
}

void SelectGenreTutorialScreen::zoomIn() {
    constexpr double FIRST = 0.75, STEP = 0.05;
    setSize(FIRST);
    _zoom = _context.frame([this, part = FIRST]() mutable {
        // The size grows from 0.75 by 0.05 a frame. std::min ends it at exactly 1 despite
        // rounding, which the comparison below needs to stop the frames.
        part = std::min(1., part + STEP);
        setSize(part);
        if (part == 1)
            _zoom->remove();
    });
}
