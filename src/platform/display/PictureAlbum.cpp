#include "platform/display/PictureAlbum.h"

bool PictureAlbum::isTurning(const DrawEntry &entry) {
    return entry.transformsFor > 0 && entry.shape.type() > QTransform::TxScale;
}

bool PictureAlbum::expectsAgain(const DrawEntry &entry) const {
    constexpr int STEPS = 20; // of what turns, and of others beside it
    return isTurning(entry) && pixelCount(entry.covered) * STEPS < _turning.maxCost() && entry.node->sharedLook();
}

bool PictureAlbum::find(DrawEntry &entry) {
    const auto look = entry.node->sharedLook();
    const Kept *const kept = look ? picturesLike(entry).object({look.get(), entry.shape, entry.covered}) : nullptr;
    if (!kept)
        return false;
    entry.picture = kept->picture;
    entry.parts = kept->parts;
    return true;
}

void PictureAlbum::keep(const DrawEntry &entry) {
    constexpr int ONLY_ITS_OWN = 2; // that of the node, and the one here
    if (const auto look = entry.node->sharedLook(); look.use_count() > ONLY_ITS_OWN)
        picturesLike(entry).insert({look.get(), entry.shape, entry.covered}, new Kept{look, entry.picture, entry.parts},
                                   pixelCount(entry.covered));
}
