/*
 * Writes the VIP state into two kinds of clip. Each register function draws at once and then again
 * whenever VipTimeUIManager signals `updated`, by way of whileExists, so that a clip that is gone
 * is left alone. The drawing functions ask the manager anew at each call; what the panel keeps
 * between calls is the font size it had at registration.
 */
#include "ui/widgets/vipStatus.h"

#include "logic/texts/TranslationManager.h"
#include "logic/values/VipTimeUIManager.h"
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

void showOnLine(const Clip &line) {
    Text *const title = line.child<Text>("title"), *const time = line.child<Text>("time");
    if (!title || !time)
        return;
    const VipTimeUIManager &vip = VipTimeUIManager::instance();
    time->visible = vip.isVip();
    set(line, "title", time->visible ? "VIP_TOOLTIP_TITLE" : "NOT_VIP_TRIVELLA_PLAYER_TITLE");
    if (time->visible) {
        set(line, "time", "VIP_TIME_LEFT", vip.computeTimeLeft());
        // Comes after the title is written, since the place depends on the width of the translated
        // text.
        time->x = title->x + title->textWidth() + GAP;
    }
}

void showOnPanel(const Clip &panel, double timeSize) {
    Text *const time = panel.child<Text>("expirationTime"), *const lastTime = panel.child<Text>("expiredTime");
    if (!time || !lastTime)
        return;
    const VipTimeUIManager &vip = VipTimeUIManager::instance();
    set(panel, "title", "TRIVELLA_VIP_STATUS_LABEL");
    // One of the two fields shows at a time. Without VIP this is false, so the text for other
    // players goes to `expirationTime`.
    lastTime->visible = vip.isVip() && vip.isVipStatusExpiringSoon();
    time->visible = !lastTime->visible;
    TextFormat format = time->defaultFormat();
    format.size = vip.isVip() ? timeSize : SIZE_WITHOUT_VIP;
    time->setDefaultFormat(format);
    if (vip.isVip())
        set(panel, lastTime->visible ? "expiredTime" : "expirationTime", "VIP_TIME_LEFT", vip.computeTimeLeft());
    else
        set(panel, "expirationTime", DeviceFacts::instance().isiOS() ? "NOT_YET_VIP_LABEL" : "NOT_YET_SUBSCRIBE_LABEL");
}

} // namespace

void registerVipMobileStatus(Context &scope, Clip &line) {
    scope.add(VipTimeUIManager::instance().updated, whileExists(line, showOnLine));
    showOnLine(line);
}

void registerVipShopMobileStatus(Context &scope, Clip &panel) {
    const Text *const time = panel.child<Text>("expirationTime");
    // Read before the first drawing, because showOnPanel sets the same field to 20 for a player
    // without VIP, and the size from the drawing could not be found there afterwards.
    const double size = time ? time->defaultFormat().size : SIZE_WITHOUT_VIP;
    scope.add(VipTimeUIManager::instance().updated,
              whileExists(panel, [size](const Clip &shown) { showOnPanel(shown, size); }));
    showOnPanel(panel, size);
}
