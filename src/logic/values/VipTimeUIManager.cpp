/*
 * Derives the VIP flags from a countdown on each tick and words the time left. The getters return
 * what the last tick found, so before the first one the flags are false and the text is empty.
 */
#include "logic/values/VipTimeUIManager.h"

#include "logic/GameConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/World.h"

VipTimeUIManager &VipTimeUIManager::instance() {
    return World::current().get<VipTimeUIManager>();
}

VipTimeUIManager::VipTimeUIManager() {
    _countdown.ticked.add([this] { update(); });
}

void VipTimeUIManager::update() {
    const qint64 left = _countdown.secondsLeft();
    const GameConstants &constants = GameConstants::instance();
    // All three flags are set before a signal goes out, so listeners find them in step.
    const bool wasVip = std::exchange(_isVip, left > 0);
    // With a limit of 3600, the status counts as just expired from 0 down to -3599 seconds, but
    // not at -3600.
    _expired = left <= 0 && left > -constants.secondsAfterVIPExpiration;
    _willExpireSoon = _isVip && left < constants.secondsBeforeVIPExpiration;
    if (_isVip != wasVip)
        statusChanged.dispatch();
    updated.dispatch();
}

QString VipTimeUIManager::computeTimeLeft() const {
    if (!_isVip && !_expired)
        return {};
    // left() stops at zero, so a status that has just expired shows 0 minutes and 0 seconds.
    const auto [days, hours, minutes, seconds] = _countdown.left();
    const auto text = [](int first, const char *firstUnit, int second, const char *secondUnit) {
        return QString("%1%2 %3%4")
            .arg(first)
            .arg(TranslationManager::getText(firstUnit))
            .arg(second)
            .arg(TranslationManager::getText(secondUnit));
    };
    // Starts at the largest unit that is not zero and adds the next one: 93784 seconds show 1 day
    // and 2 hours, without the 3 minutes.
    return days > 0    ? text(days, "ONE_LETTER_DAY", hours, "ONE_LETTER_HOUR")
           : hours > 0 ? text(hours, "ONE_LETTER_HOUR", minutes, "ONE_LETTER_MINUTE")
                       : text(minutes, "ONE_LETTER_MINUTE", seconds, "ONE_LETTER_SECOND");
}
