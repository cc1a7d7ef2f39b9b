#include "logic/managers/MobileVideoManager.h"

#include "util/UIUtils.h"

MobileVideoManager::MobileVideoManager() {
    resetView();
}

void MobileVideoManager::hidePlayer() {
    _player.hide();
    resetView();
}

void MobileVideoManager::resetView() {
    constexpr int USUAL_CONTROLS = 1;
    _player.setControlStyle(USUAL_CONTROLS);
    _player.setPlace(getLayout());
}

// In the middle of a band as high as the smallest stage, which itself lies in the middle of a higher one.
QRectF MobileVideoManager::getLayout() const {
    constexpr double WIDTH = 596, HEIGHT = 447, TOP = 16, BAND = 952;
    const double scale = UIUtils::scaleRatio();
    const double above = std::max(0., (UIUtils::stageHeight() - BAND * scale) / 2);
    return {(UIUtils::stageWidth() - WIDTH * scale) / 2 - 2, above + TOP * scale, WIDTH * scale, HEIGHT * scale};
}

void MobileVideoManager::bufferVideos(const QStringList &addresses) {
    _player.buffer(QList<QUrl>(addresses.begin(), addresses.end()));
}

void MobileVideoManager::replace(SlotPtr &slot, Signal<int> &signal, Callback callback) {
    if (slot)
        slot->remove();
    slot = callback ? _life.add(signal, std::move(callback)) : nullptr;
}
