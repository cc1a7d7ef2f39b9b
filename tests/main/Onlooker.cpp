/*
 * Compares the display with what the look before remembered and passes each new fault to the
 * callback. Touches and keys only set a flag, which excuses changes until the next look and is
 * cleared at its end, after the pop-up, the rows and the numbers have been checked. The numbers
 * are followed only while the home data are there.
 */
#include "main/Onlooker.h"

#include "logic/controller/HomeRefresh.h"
#include "logic/Game.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/values/PlayerNumbers.h"
#include "main/AutoPlayer.h"
#include "platform/input/Keyboard.h"
#include "support/GameStage.h"
#include "ui/popups/BottomSheet.h"
#include "ui/scroll/RowList.h"
#include "util/UIUtils.h"

namespace {

// Searches only the direct children of the layers of the stage and takes the first sheet from
// below.
NodePtr popUp() {
    for (const NodePtr &layer : UIUtils::stage()->children())
        for (const NodePtr &shown : layer->children())
            if (dynamic_cast<const BottomSheet *>(shown.get()))
                return shown;
    return {};
}

} // namespace

Onlooker::Onlooker(Tell tell)
    : _tell(std::move(tell)) {
    // The listeners hold this object by its address, so the destructor has to remove them, and a
    // copy would not be known to them.
    const auto touched = [this](auto &&) { _isTouched = true; };
    // Nobody can keep this event from the stage.
    _slots = {UIUtils::stage()->on(Event::OUT, touched), Keyboard::instance().pressed.add(touched),
              World::current().clock.every(100, [this] { look(); })};
}

Onlooker::~Onlooker() {
    for (const SlotPtr &slot : _slots)
        slot->remove();
}

void Onlooker::look() {
    lookAtPopUp();
    lookAtRows(*UIUtils::stage());
    if (Game::instance().homeRefresh->hasData()) {
        lookAtNumber("coins", CashAmountUIManager::get());
        lookAtNumber("popcorn", PowerUpUIManager::get());
        lookAtNumber("playlists", GenreCountUIManager::get());
    } else {
        _numbers.clear(); // what shows until then is no number of this player
    }
    _isTouched = false;
}

void Onlooker::lookAtPopUp() {
    constexpr double SOON = 700; // milliseconds; later, an "OK" may have tried again in vain
    const double now = World::current().clock.now();
    const NodePtr shown = popUp();
    // Only a sheet that was not there in the last look is judged. The weak pointer gives null once
    // the old one is destroyed, so the next counts as new.
    if (shown && shown != _popUp.lock()) {
        const QStringList words = GameStage::textsIn(shown);
        if (!_isTouched && Game::instance().currentScreen.isQuizScreen() && AutoPlayer::isQuestionOpen())
            complain("A pop-up covers a question: " + words.join(" | "));
        // With a notice last seen at 1000, the same words at 1600 are a fault and at 1800 they are
        // not.
        if (!_isTouched && !_hasAsked && words == _words && now - _closed < SOON)
            complain("A notice comes twice: " + words.join(" | "));
        _words = words;
    }
    _popUp = shown;
    // Renewed in each look while the sheet is open, so it ends up as the time when it was last
    // seen.
    if (shown)
        _closed = now;
    // A touch after the sheet has gone is remembered over many looks, until the next sheet shows.
    _hasAsked = !shown && (_hasAsked || _isTouched);
}

void Onlooker::lookAtRows(const Node &node) {
    if (!node.isShown())
        return;
    if (!dynamic_cast<const RowList *>(&node)) {
        for (const NodePtr &child : node.children())
            lookAtRows(*child);
        return;
    }
    QStringList rows;
    for (const NodePtr &row : node.children())
        if (const QStringList words = GameStage::textsIn(row); row->isShown() && !words.isEmpty())
            rows << words.join(" | ");
    // Sorting puts equal rows side by side, wherever they stood in the list.
    rows.sort();
    if (const auto twice = std::ranges::adjacent_find(rows); twice != rows.end())
        complain("A row is there twice: " + *twice);
}

void Onlooker::lookAtNumber(const QString &name, int value) {
    const auto [found, isNew] = _numbers.try_emplace(name, Number{value, value});
    Number &number = found->second;
    if (number.now == value)
        return;
    constexpr double SOON = 30'000;
    const double now = World::current().clock.now();
    // From 100 to 80 and within 30 seconds back to 100: before is 100, now is 80 and the value
    // equals before. A number seen for the first time has before equal to now and returns above.
    const bool fallsBack = value == number.before && now - number.since < SOON;
    if (fallsBack && !_isTouched && !popUp())
        complain(QString("The %1 go from %2 to %3 and back").arg(name).arg(number.before).arg(number.now));
    number = {value, number.now, now};
}

// Once, though it may still be seen in the next look.
void Onlooker::complain(const QString &fault) {
    if (_told.contains(fault))
        return;
    _told << fault;
    _tell(fault);
}
