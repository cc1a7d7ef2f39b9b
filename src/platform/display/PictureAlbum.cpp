#include "platform/display/PictureAlbum.h"

bool PictureAlbum::find(DrawEntry &entry) {
    const auto look = entry.node->sharedLook();
    const Kept *const kept = look ? _pictures.object({look.get(), entry.shape, entry.covered}) : nullptr;
    if (!kept)
        return false;
    entry.picture = kept->picture;
    entry.parts = kept->parts;
    return true;
}

void PictureAlbum::keep(const DrawEntry &entry) {
    constexpr int ONLY_ITS_OWN = 2; // that of the node, and the one here
    if (const auto look = entry.node->sharedLook(); look.use_count() > ONLY_ITS_OWN)
        _pictures.insert({look.get(), entry.shape, entry.covered}, new Kept{look, entry.picture, entry.parts},
                         pixelCount(entry.covered));
}

bool PictureAlbum::recurs(const DrawEntry &entry) {
    constexpr int ROOM = 60; // for so many pictures at least: large ones would drive out all others
    const auto look = entry.node->sharedLook();
    if (!look || pixelCount(entry.covered) > _pictures.maxCost() / ROOM)
        return false;
    const Key key{look.get(), entry.shape, entry.covered};
    if (_seen.contains(key))
        return true;
    _seen.insert(key, new bool(true));
    return false;
}
