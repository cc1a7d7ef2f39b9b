/*
 * Builds the strip along the foot of the stage on which the advertisements lie, and gives the
 * banner height from which both the strip and the scroll area of the home list are reckoned.
 */
#include "ui/screens/home/adTray.h"

#include "platform/device/DeviceFacts.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "util/UIUtils.h"

double adBannerHeight() {
    constexpr double ADS_BANNER_HEIGHT = 96, ADS_BANNER_HEIGHT_IPAD = 92;
    return DeviceFacts::instance().isiPad() ? ADS_BANNER_HEIGHT_IPAD : ADS_BANNER_HEIGHT;
}

NodePtr adTray() {
    constexpr double BELOW_THE_STAGE = 4;
    const double height = adBannerHeight() + 2, scale = UIUtils::widthRatio();
    QLinearGradient velvet(0, 0, 0, height);
    velvet.setColorAt(0, "#3A1028");
    velvet.setColorAt(1, "#1C0713");
    const auto tray = std::make_shared<Shape>();
    tray->draw(rectangle({0, 0, UIUtils::DEFAULT_WIDTH, height}), velvet);
    tray->draw(rectangle({0, 0, UIUtils::DEFAULT_WIDTH, 2}), QColor("#F2A62B"));
    tray->scaleX = tray->scaleY = scale;
    // With a banner of 96 and a scale of 2, the strip is 98 units high and starts (98 - 4) * 2 =
    // 188 above the lower edge, so 4 units hang below it.
    tray->y = UIUtils::stageHeight() - (height - BELOW_THE_STAGE) * scale;
    return tray;
}
