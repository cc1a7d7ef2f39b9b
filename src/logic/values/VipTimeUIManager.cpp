#include "logic/values/VipTimeUIManager.h"

#include "logic/GameConstants.h"
#include "logic/texts/TranslationManager.h"
#include "platform/clips/Clip.h"
#include "platform/device/DeviceFacts.h"
#include "platform/text/Text.h"
#include "util/whileExists.h"

namespace {

constexpr double GAP = 5;
constexpr double SIZE_WITHOUT_VIP = 20;

void set(const Clip &clip, const char *field, const QString &key, const QString &time = {}) {
    TranslationManager::setText(clip.child<Text>(field), key, "{time}", time);
}

} // namespace

VipTimeUIManager &VipTimeUIManager::instance() {
    return World::current().get<VipTimeUIManager>();
}

VipTimeUIManager::VipTimeUIManager() {
    _countdown.ticked.add([this] { update(); });
}

void VipTimeUIManager::update() {
    const qint64 left = _countdown.secondsLeft();
    const GameConstants &constants = GameConstants::instance();
    const bool wasVip = std::exchange(_isVip, left > 0);
    _expired = left <= 0 && left > -constants.secondsAfterVIPExpiration;
    _willExpireSoon = _isVip && left < constants.secondsBeforeVIPExpiration;
    if (_isVip != wasVip)
        statusChanged.dispatch();
    _updated.dispatch();
}

QString VipTimeUIManager::computeTimeLeft() const {
    if (!_isVip && !_expired)
        return {};
    const auto [days, hours, minutes, seconds] = _countdown.left();
    const auto text = [](int first, const char *firstUnit, int second, const char *secondUnit) {
        return QString("%1%2 %3%4")
            .arg(first)
            .arg(TranslationManager::getText(firstUnit))
            .arg(second)
            .arg(TranslationManager::getText(secondUnit));
    };
    return days > 0    ? text(days, "ONE_LETTER_DAY", hours, "ONE_LETTER_HOUR")
           : hours > 0 ? text(hours, "ONE_LETTER_HOUR", minutes, "ONE_LETTER_MINUTE")
                       : text(minutes, "ONE_LETTER_MINUTE", seconds, "ONE_LETTER_SECOND");
}

void VipTimeUIManager::registerVipMobileStatus(Context &scope, Clip &line) {
    scope.add(_updated, whileExists(line, [this](const Clip &shown) { showOnLine(shown); }));
    showOnLine(line);
}

void VipTimeUIManager::registerVipShopMobileStatus(Context &scope, Clip &panel) {
    const Text *const time = panel.child<Text>("expirationTime");
    const double size = time ? time->defaultFormat().size : SIZE_WITHOUT_VIP;
    scope.add(_updated, whileExists(panel, [this, size](const Clip &shown) { showOnPanel(shown, size); }));
    showOnPanel(panel, size);
}

void VipTimeUIManager::showOnLine(const Clip &line) const {
    Text *const title = line.child<Text>("title"), *const time = line.child<Text>("time");
    if (!title || !time)
        return;
    set(line, "title", _isVip ? "VIP_TOOLTIP_TITLE" : "NOT_VIP_TRIVELLA_PLAYER_TITLE");
    time->visible = _isVip;
    if (_isVip) {
        set(line, "time", "VIP_TIME_LEFT", computeTimeLeft());
        time->x = title->x + title->textWidth() + GAP;
    }
}

void VipTimeUIManager::showOnPanel(const Clip &panel, double timeSize) const {
    Text *const time = panel.child<Text>("expirationTime"), *const lastTime = panel.child<Text>("expiredTime");
    if (!time || !lastTime)
        return;
    set(panel, "title", "TRIVELLA_VIP_STATUS_LABEL");
    lastTime->visible = isVipStatusExpiringSoon();
    time->visible = !lastTime->visible;
    TextFormat format = time->defaultFormat();
    format.size = _isVip ? timeSize : SIZE_WITHOUT_VIP;
    time->setDefaultFormat(format);
    if (_isVip || _expired)
        set(panel, lastTime->visible ? "expiredTime" : "expirationTime", "VIP_TIME_LEFT", computeTimeLeft());
    else
        set(panel, "expirationTime", DeviceFacts::instance().isiOS() ? "NOT_YET_VIP_LABEL" : "NOT_YET_SUBSCRIBE_LABEL");
}
