/*
 * Runs the button that takes two wrong answers away for popcorn. A tap goes to use(), which marks
 * the power-up as used and calls back to the owner. showStock() brings count, popcorn, brightness
 * and tappability in line with the stock, when that changes and for each new question.
 */
#include "ui/screens/play/RemoveTwoButton.h"

#include "clips/PowerUpCount.h"
#include "logic/sounds/SoundManager.h"
#include "logic/values/PlayerNumbers.h"
#include "platform/text/TextFitting.h"
#include "ui/descendant.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/screens/play/QuestionLook.h"
#include "ui/UIColor.h"
#include "ui/widgets/updatePopCornState.h"

RemoveTwoButton::RemoveTwoButton(Node &playZone, std::function<void()> onUsed)
    : _playZone(playZone)
    , _label(*descendant<Text>(playZone, "deleteButton.textfield"))
    , _labelY(_label.y)
    , _count(*playZone.child<PowerUpCount>("deleteNumber"))
    , _onUsed(std::move(onUsed)) {
    _count.setLineStyle(UIColor::POWER_UP_LINE_COLOR);
    _count.setFillColor(UIColor::POWER_UP_FILL_COLOR);
    _playZone.child("deleteButton")->on(Event::CLICK, [this] { use(); });
    for (const auto *decoration : {"deleteIcon", "deleteNumber"})
        setTappable(*_playZone.child(decoration), false);
    PowerUpUIManager::show(_context, [this](int) { showStock(); });
}

void RemoveTwoButton::setUp(const QuestionLook &look, bool hasBeenUsed) {
    _hasBeenUsed = hasBeenUsed;
    fill(_playZone, {{"deleteButton.textfield", look.removeTwoKey}});
    // Back to the resting height first, so that centring starts from the same place for each
    // question.
    _label.y = _labelY;
    verticalCenterTextfield(_label); // it has one line or two
    showStock();
}

void RemoveTwoButton::use() {
    SoundManager::play(SoundBundler::SoundPowerUpCrunch);
    // Set before the callback, since a change of stock during it calls showStock(), which reads
    // this flag.
    _hasBeenUsed = true;
    _onUsed(); // the stock changes, and so does the button
    _count.changePowerUpIndicator();
}

void RemoveTwoButton::showStock() {
    const int powerUps = PowerUpUIManager::get();
    _count.setCount(powerUps);
    updatePopCornState(*descendant<Clip>(_playZone, "deleteIcon.popcornInsides"), powerUps);
    // Brightness follows the stock alone: with 3 left after a use, the button stays bright but
    // takes no tap.
    for (const auto *part : {"deleteButton", "deleteIcon", "deleteNumber"})
        _playZone.child(part)->alpha = powerUps > 0 ? 1 : 0.5;
    setTappable(*_playZone.child("deleteButton"), powerUps > 0 && !_hasBeenUsed);
}
