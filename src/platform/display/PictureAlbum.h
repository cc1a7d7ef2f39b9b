#pragma once
#include "platform/display/DrawList.h"

#include <QCache>

// Pictures of drawings that stood still lately, for all nodes that show the same drawing in the same size: another row
// of a list, or the next screen with the same buttons.
class PictureAlbum {
public:
    // Those not used for longest go when there are more pixels than this.
    explicit PictureAlbum(qsizetype mostPixels)
        : _pictures(mostPixels)
        , _seen(MOST_SEEN) {}

    // Gives the entry its picture, if there is one.
    bool find(DrawEntry &entry);
    void keep(const DrawEntry &entry);
    // Whether the same drawing was asked for in the same size before. Then it probably will be once more, so that a
    // picture pays off although the entry is new.
    bool recurs(const DrawEntry &entry);

private:
    static constexpr int MOST_SEEN = 5'000;

    struct Key {
        const void *look;
        QTransform shape;
        QRect covered;

        bool operator==(const Key &) const = default;
        friend size_t qHash(const Key &key, size_t seed) { return qHashMulti(seed, key.look, key.shape, key.covered); }
    };
    struct Kept {
        std::shared_ptr<const void> look; // no other one has its address meanwhile
        QImage picture;
        SeenParts parts;
    };

    QCache<Key, Kept> _pictures; // each costs its pixels
    QCache<Key, bool> _seen;     // without a picture
};
