#include "platform/display/PictureAlbum.h"

namespace {

constexpr int ONLY_ITS_OWN = 2; // uses of a look: that of the node, and the one here

} // namespace

bool PictureAlbum::isTurning(const DrawEntry &entry) {
    return entry.transformsFor > 0 && entry.shape.type() > QTransform::TxScale;
}

bool PictureAlbum::find(DrawEntry &entry) {
    const auto look = entry.node->sharedLook();
    const Kept *const kept = look ? picturesLike(entry).object({look.get(), entry.shape, entry.covered}) : nullptr;
    if (!kept)
        return false;
    entry.picture = kept->picture;
    return true;
}

void PictureAlbum::keep(const DrawEntry &entry) {
    if (const auto look = entry.node->sharedLook(); look.use_count() > ONLY_ITS_OWN)
        picturesLike(entry).insert({look.get(), entry.shape, entry.covered}, new Kept{look, entry.picture},
                                   pixelCount(entry.covered));
}

bool PictureAlbum::expectsAgain(const DrawEntry &entry) const {
    constexpr int STEPS = 20;        // of what turns, and of others beside it
    constexpr int TIMES_QUICKER = 8; // is copying a picture as it is than turning it
    constexpr int ROOM = 60;         // for so many of the others at least: large ones would drive out all of them
    const auto look = entry.node->sharedLook();
    const qint64 pixels = pixelCount(entry.covered);
    if (!look || entry.node->isVeil())
        return false;
    if (isTurning(entry))
        return pixels * STEPS < _turning.maxCost() && entry.node->isDear(pixels / TIMES_QUICKER);
    return entry.isNew && entry.shape.type() <= QTransform::TxScale && pixels * ROOM < _pictures.maxCost() &&
           look.use_count() > ONLY_ITS_OWN;
}
