/*
 * Plays the end of a quiz as a chain of clip events and delays. The ticket is filled in when the
 * vinyl is displayed, and half a second later the clip plays on to its closing. When the vinyl is
 * out, a sound and perhaps a drawing celebrate the result, and _onDone runs 800 milliseconds after
 * that.
 */
#include "ui/screens/play/Ending.h"

#include "clips/Clips.h"
#include "logic/quiz/QuizManager.h"
#include "logic/sounds/SoundManager.h"
#include "platform/device/DeviceFacts.h"
#include "ui/fill.h"
#include "ui/screens/play/PlayArea.h"

namespace {

struct Celebration {
    int rightAnswers; // at least
    SoundBundler::Sound sound;
    QByteArray drawing;
};
// Sorted from high to low, because celebrate() takes the first row that fits: 4 right answers miss
// the row of 5 and get that of 3. The row of 0 must stay, so that the search finds something for
// every count.
const Celebration CELEBRATIONS[]{{5, SoundBundler::SoundEndingExceptional, "CoreGameExceptionalEnding"},
                                 {3, SoundBundler::SoundEndingGood, "CoreGameGoodEnding"},
                                 {1, SoundBundler::SoundEndingCorrect, "CoreGameCorrectEnding"},
                                 {0, SoundBundler::SoundClap, {}}};

// Takes the day from the clock of the current World and writes it the way the device's locale
// does.
QString today() {
    const QDateTime now = QDateTime::fromMSecsSinceEpoch(World::current().clock.wallTime());
    return DeviceFacts::instance().locale.toString(now.date(), QLocale::ShortFormat);
}

} // namespace

Ending::Ending(PlayArea &area, std::function<void()> onDone)
    : _area(area)
    , _onDone(std::move(onDone))
    , _rightAnswers(area.quiz->getNumberGoodAnswers()) {
    _area.coreGame->child("vinyl")->visible = true;
    // Both handlers are in place before the clip starts to move.
    _context.on(_area.coreGame, "ON_VINYL_DISPLAYED", [this] { showTicket(); });
    _context.on(_area.coreGame, "ON_VINYL_OUT", [this] { celebrate(); });
    _area.coreGame->gotoAndPlay("SlidingIn");
}

void Ending::showTicket() {
    constexpr double TIME_TO_READ = 500;
    _area.intro->child("background")->visible = _area.playZone.visible = false; // behind the curtain
    Node &ticket = *_area.coreGame->child("easter");
    write(ticket, "correct", QString::number(_rightAnswers));
    // Whatever was not right counts as wrong: 3 right of 5 gives 2.
    write(ticket, "wrong", QString::number(_area.quiz->getNumberQuestions() - _rightAnswers));
    write(ticket, "today", today());
    _context.after(TIME_TO_READ, [this] { _area.coreGame->gotoAndPlay("Closing"); });
}

void Ending::celebrate() {
    constexpr double TIME_TO_CELEBRATE = 800;
    const auto celebration = std::ranges::find_if(
        CELEBRATIONS, [this](const Celebration &one) { return _rightAnswers >= one.rightAnswers; });
    SoundManager::play(celebration->sound);
    if (!celebration->drawing.isEmpty())
        _area.coreGame->child("endingPlaceholder")->add(Clips::make(celebration->drawing));
    _context.after(TIME_TO_CELEBRATE, _onDone);
}
