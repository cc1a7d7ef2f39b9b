/*
 * Binds callbacks to the CLICK of parts found by name; a part that is not there gets none.
 */
#include "ui/onTap.h"

#include "logic/sounds/SoundManager.h"
#include "ui/descendant.h"

void onTap(Node &clip, Taps taps) {
    for (const auto &[part, callback] : taps)
        onTap(clip, part, callback);
}

void onTap(Node &clip, const QByteArray &part, std::function<void()> callback) {
    if (Node *const tapped = descendant(clip, part))
        tapped->on(Event::CLICK, [callback = std::move(callback)] {
            SoundManager::play(SoundBundler::SoundButtonClick);
            callback();
        });
}

void setTappable(Node &part, bool isTappable) {
    // Both are set, as children take touches apart from their parent.
    part.takesTouches = part.childrenTakeTouches = isTappable;
}
