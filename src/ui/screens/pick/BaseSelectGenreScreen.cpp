/*
 * Offers a few playlists as buttons and starts a quiz on the one tapped. The quiz controller holds
 * the shuffled choice; showGenres copies it into _currentGenres and fills the buttons, so it has
 * to run after every shuffle. If there are no playlists at refresh, the screen waits for the genre
 * count and shuffles then. A shuffle by the player costs a power-up, and the button for it rests
 * until setUpPowerUps makes it ready again.
 */
#include "ui/screens/pick/BaseSelectGenreScreen.h"

#include "clips/BaseGenreButton.h"
#include "clips/Clips.h"
#include "clips/MasteryMeter.h"
#include "clips/PowerUpCount.h"
#include "logic/controller/QuizController.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/MasteryManager.h"
#include "logic/sounds/SoundManager.h"
#include "logic/values/PlayerNumbers.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/UIColor.h"
#include "ui/widgets/updatePopCornState.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

QByteArray slotName(int index) {
    return "genre" + QByteArray::number(index);
}

void show(BaseGenreButton &button, const Genre &genre) {
    button.genreId = genre.id;
    writeName(button, "text", genre.name);
    const MasteryItem mastery = MasteryManager::getMasteryFromXp(genre.user_xp);
    button.child<MasteryMeter>("stars")->setLevelAndCompletion(mastery.level, mastery.completion);
}

} // namespace

BaseSelectGenreScreen::BaseSelectGenreScreen(const QByteArray &drawing)
    : _pickGenreUI(Clips::make(drawing)) {
    MobileUIUtils::addCurtainBackground(*this);
    setSize(1);
    add(_pickGenreUI);

    fill(*_pickGenreUI,
         {{"headerText", "PLAYLIST_TITLE"}, {"pickGenreButton.shuffleBtn.textfield", "SHUFFLE_PLAYLIST"}});
    for (int i = 0; i < Genre::MAX_GENRES; ++i) {
        auto &button = *_pickGenreUI->child<BaseGenreButton>(slotName(i));
        // Touches on the name or the stars count as touches on the button itself.
        button.childrenTakeTouches = false;
        onTap(button, "", [this, &button] { startQuiz(button); });
    }
    _pickGenreUI->child("pickGenreButton")->on(Event::CLICK, [this] { shuffle(); });
    // The list may still be empty here; then all the buttons stay hidden until awaitPlaylists
    // fills them.
    showGenres();
}

void BaseSelectGenreScreen::refresh() {
    PowerUpUIManager::show(_context, [this](int) { setUpPowerUps(); });
    if (_currentGenres.empty())
        awaitPlaylists();
}

// The player's data have not come yet.
void BaseSelectGenreScreen::awaitPlaylists() {
    registerBackButtonForAndroid(_context, [] { Game::instance().goBackToMenu(); });
    GenreCountUIManager::show(_context, [this](int count) {
        // Acts only on the first count above zero. Later changes of the count must not replace
        // playlists that the player is already looking at.
        if (count == 0 || !_currentGenres.empty())
            return;
        Game::instance().quizController->shuffleGenres();
        showGenres();
    });
}

// Across, the drawing is centred at its present scale, but its top is placed as for the full size.
// At part 0.75 it is therefore narrower with equal margins, while its upper edge does not move as
// it grows.
void BaseSelectGenreScreen::setSize(double part) {
    const double scale = UIUtils::scaleRatio() * part;
    _pickGenreUI->scaleX = _pickGenreUI->scaleY = scale;
    _pickGenreUI->x = (UIUtils::stageWidth() - UIUtils::DEFAULT_WIDTH * scale) / 2;
    _pickGenreUI->y = (UIUtils::stageHeight() - UIUtils::DEFAULT_HEIGHT * UIUtils::scaleRatio()) / 2;
}

void BaseSelectGenreScreen::showGenres() {
    _currentGenres = Game::instance().quizController->getShuffledGenres();
    for (int i = 0; i < Genre::MAX_GENRES; ++i) {
        auto &button = *_pickGenreUI->child<BaseGenreButton>(slotName(i));
        // With fewer playlists than buttons the rest are hidden: two playlists fill genre0 and
        // genre1 only.
        button.visible = i < int(_currentGenres.size());
        if (button.visible)
            show(button, *_currentGenres[size_t(i)]);
    }
}

QStringList BaseSelectGenreScreen::getGenreIds() const {
    QStringList ids;
    for (const auto &genre : _currentGenres)
        ids << genre->id;
    return ids;
}

void BaseSelectGenreScreen::startQuiz(const BaseGenreButton &button, const FeaturedPlaylist *offer) const {
    Game::instance().quizController->startNewQuiz(button.genreId, getGenreIds(), offer);
}

void BaseSelectGenreScreen::shuffle() {
    QuizController &quiz = *Game::instance().quizController;
    constexpr auto EVENT = AnalyticsConstants::SHUFFLE_PLAYLIST_EVENT;
    // Nothing is shuffled in this case, and the empty list says that no playlists were refused.
    if (quiz.getUserPowerUpsCount() == 0) { // the player is offered some
        SoundManager::play(SoundBundler::SoundButtonClick);
        return quiz.usePowerUp({}, EVENT);
    }
    SoundManager::play(SoundBundler::SoundPowerUpCrunch);
    // Has to be read before the shuffle, since showGenres overwrites _currentGenres and the ids of
    // the refused playlists would be lost.
    const QStringList refused = getGenreIds();
    quiz.shuffleGenres();
    showGenres();
    quiz.usePowerUp(refused, EVENT);

    Node &button = *_pickGenreUI->child("pickGenreButton");
    // Keeps a second tap from spending another power-up while the count is still changing.
    // setUpPowerUps, called at the end, makes the button tappable again and writes the new count.
    setTappable(button, false);
    button.child<PowerUpCount>("count")->changePowerUpIndicator([this] { setUpPowerUps(); });
}

void BaseSelectGenreScreen::setUpPowerUps() {
    const int count = Game::instance().quizController->getUserPowerUpsCount();
    Node &button = *_pickGenreUI->child("pickGenreButton");
    setTappable(button, true);
    updatePopCornState(*button.child("popcorn")->child<Clip>("popcornInsides"), count);
    auto &badge = *button.child<PowerUpCount>("count");
    badge.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    badge.setFillColor(UIColor::POWER_UP_FILL_COLOR);
    badge.setCount(count);
}
