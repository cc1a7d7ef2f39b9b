#pragma once
#include "platform/display/DrawList.h"

#include <QCache>

// Pictures of drawings that stood still lately, for all nodes that show the same drawing in the same size: another row
// of a list, or the next screen with the same buttons. What turns is kept in each of its steps: rays that look alike
// after every tenth frame are painted only ten times.
class PictureAlbum {
public:
    // Those not used for longest go when there are more pixels than this, or half as many of what turns.
    explicit PictureAlbum(qsizetype mostPixels)
        : _pictures(mostPixels)
        , _turning(mostPixels / 2) {}

    // Gives the entry its picture, if there is one.
    bool find(DrawEntry &entry);
    void keep(const DrawEntry &entry);
    // Whether a picture pays off already now, as the entry will probably look the same again: it turns, or it is new
    // and others show the same drawing.
    bool expectsAgain(const DrawEntry &entry) const;

private:
    struct Key {
        const void *look;
        QTransform shape;
        QRect covered;

        bool operator==(const Key &) const = default;
        friend size_t qHash(const Key &key, size_t seed) { return qHashMulti(seed, key.look, key.shape, key.covered); }
    };
    struct Kept {
        std::shared_ptr<const void> look; // no other one has its address meanwhile
        std::shared_ptr<const KeptPicture> picture;
    };

    static bool isTurning(const DrawEntry &entry);
    QCache<Key, Kept> &picturesLike(const DrawEntry &entry) { return isTurning(entry) ? _turning : _pictures; }

    QCache<Key, Kept> _pictures, _turning; // each costs its pixels
};
