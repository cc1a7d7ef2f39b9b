/*
 * Takes a picture of the node at stage size, plays the camera sound and lays the picture on the
 * stage beneath a white sheet. The sheet thins out frame by frame; then the overlay removes itself
 * and hands the same picture to the caller.
 */
#include "ui/takeScreenshot.h"

#include "logic/sounds/SoundManager.h"
#include "platform/display/Bitmap.h"
#include "ui/MobileUIUtils.h"
#include "util/Context.h"
#include "util/UIUtils.h"

namespace {

// Lies over the whole stage, and takes itself away.
class Flash final : public Node {
public:
    Flash(const QImage &picture, std::function<void()> callback) {
        addNew<Bitmap>(picture);
        const NodePtr light = MobileUIUtils::createDefaultBackground(Qt::white);
        add(light);
        _context.frame([this, light = light.get(), callback = std::move(callback), step = 1]() mutable {
            constexpr double SLOWNESS = 250, ALMOST_GONE = 0.1;
            // The steps grow by 1/250 each frame, so the light fades slowly at first. From an
            // alpha of 1 it takes 21 frames: 231 / 250 are gone by then.
            light->alpha -= step++ / SLOWNESS;
            if (light->alpha > ALMOST_GONE)
                return;
            // Moved to a local first, because closing the context and leaving the parent can
            // destroy this handler and the flash with it.
            const auto then = std::move(callback);
            _context.close();
            removeFromParent();
            then();
        });
    }

private:
    Context _context{this};
};

} // namespace

void takeScreenshot(Node &source, std::function<void(const QImage &)> callback) {
    const QImage picture = source.picture({}, {UIUtils::stageWidth(), UIUtils::stageHeight()});
    SoundManager::play(SoundBundler::SoundCamera);
    UIUtils::stage()->addNew<Flash>(picture, [picture, callback = std::move(callback)] { callback(picture); });
}
