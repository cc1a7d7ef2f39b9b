#include "platform/display/PictureAlbum.h"

#include <algorithm>

bool PictureAlbum::find(DrawEntry &entry) {
    const auto [first, last] = _pictures.equal_range(entry.node->sharedLook().get());
    for (auto found = first; found != last; ++found)
        if (Kept &kept = found->second; kept.covered == entry.covered && kept.shape == entry.shape) {
            kept.lastUse = ++_uses;
            entry.picture = kept.picture;
            entry.solid = kept.solid;
            return true;
        }
    return false;
}

void PictureAlbum::keep(const DrawEntry &entry) {
    constexpr int ONLY_ITS_OWN = 2; // that of the node, and the one here
    const auto look = entry.node->sharedLook();
    if (look.use_count() <= ONLY_ITS_OWN)
        return;
    _pictures.emplace(look.get(), Kept{look, entry.shape, entry.covered, entry.picture, entry.solid, ++_uses});
    _pixels += pixelCount(entry.covered);
    while (_pixels > _mostPixels) {
        const auto oldest =
            std::ranges::min_element(_pictures, {}, [](const auto &picture) { return picture.second.lastUse; });
        _pixels -= pixelCount(oldest->second.covered);
        _pictures.erase(oldest);
    }
}
