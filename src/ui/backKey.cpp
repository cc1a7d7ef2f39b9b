#include "ui/backKey.h"

#include "platform/input/Keyboard.h"

namespace {

struct BackAction {
    SlotPtr current;
};

} // namespace

void registerBackButtonForAndroid(Context &scope, std::function<void()> callback) {
    SlotPtr &current = World::current().get<BackAction>().current;
    if (current)
        current->remove();
    current = scope.add(Keyboard::instance().pressed, [callback = std::move(callback)](Keyboard::Press &press) {
        if (press.key != Keyboard::BACK)
            return;
        press.cancelled = true;
        callback();
    });
}
