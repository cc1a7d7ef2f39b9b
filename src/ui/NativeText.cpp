/*
 * Lays entry fields over drawn ones and finds them again by id. Each field type has a registry of
 * its own in the current World, so one id can stand for a field of either type. The registries
 * hold weak references only, and a field that is gone counts as unknown.
 */
#include "ui/NativeText.h"

#include "clips/ZefTextField.h"
#include "platform/input/Keyboard.h"
#include "platform/World.h"

namespace {

// A field lasts as long as its screen holds it.
template <class Field> using Fields = std::map<QByteArray, std::weak_ptr<Field>>;

template <class Field> std::shared_ptr<Field> fieldOf(const QByteArray &id) {
    auto &fields = World::current().get<Fields<Field>>();
    const auto known = fields.find(id);
    return known == fields.end() ? nullptr : known->second.lock();
}

// The drawn field must have a parent, which takes the new one in as well. An entry left under this
// id by a field that is gone is replaced.
template <class Field> std::shared_ptr<Field> layOver(Text &drawn, const QByteArray &id) {
    auto field = std::make_shared<Field>(drawn);
    drawn.visible = false;
    drawn.parent()->add(field);
    World::current().get<Fields<Field>>()[id] = field;
    return field;
}

template <class Field> void takeAway(const QByteArray &id) {
    // Must come before the erasing, since the field is found through its id.
    if (const auto field = fieldOf<Field>(id))
        field->removeFromParent();
    World::current().get<Fields<Field>>().erase(id);
}

} // namespace

std::shared_ptr<NativeText> NativeText::replaceInstance(Text &drawn, const QByteArray &id) {
    // In this case the drawn field is left as it is, neither hidden nor followed.
    if (auto known = getById(id))
        return known;
    auto field = layOver<NativeText>(drawn, id);
    // Null for a parent of another kind, and then nothing has to follow.
    if (auto *const clip = dynamic_cast<ZefTextField *>(drawn.parent()))
        clip->follow(*field);
    return field;
}

std::shared_ptr<NativeText> NativeText::getById(const QByteArray &id) {
    return fieldOf<NativeText>(id);
}

void NativeText::dispose(const QByteArray &id) {
    takeAway<NativeText>(id);
}

std::shared_ptr<MovingNativeText> MovingNativeText::replaceInstance(Text &drawn, const QByteArray &id) {
    if (auto known = getById(id))
        return known;
    auto field = layOver<MovingNativeText>(drawn, id);
    field->setHints(Qt::ImhNoPredictiveText);
    // Here the clip is only told of the keys and does not follow the field. It is held by a plain
    // pointer, so it must last as long as the field can send keys.
    if (auto *const clip = dynamic_cast<ZefTextField *>(drawn.parent()))
        field->on(KEY_UP, [clip](const Event &key) { clip->pressKey(key.keyCode); });
    return field;
}

std::shared_ptr<MovingNativeText> MovingNativeText::getById(const QByteArray &id) {
    return fieldOf<MovingNativeText>(id);
}

void MovingNativeText::dispose(const QByteArray &id) {
    takeAway<MovingNativeText>(id);
}
