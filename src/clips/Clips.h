#pragma once
#include "platform/clips/ClipLibrary.h"

// The drawings of the game as clips, by the names of their files.
namespace Clips {

ClipLibrary &library();
// Those that drawings name in their c:class.
const ClipLibrary::Classes &classes();

// Of the class that the drawing names.
inline std::shared_ptr<Clip> make(const QByteArray &name) {
    return library().make(name);
}
// Of this class, whatever the drawing says.
template <class T> std::shared_ptr<T> make(const QByteArray &name) {
    return library().make<T>(name);
}

} // namespace Clips
