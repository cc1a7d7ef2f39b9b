/*
 * Listens to the keyboard and hands a press of Back to the callback that was registered last,
 * cancelling the press; with no callback waiting, the press goes on untouched.
 */
#include "ui/backKey.h"

#include "platform/input/Keyboard.h"

namespace {

class BackKey {
public:
    BackKey() {
        Keyboard::instance().pressed.add([this](Keyboard::Press &press) {
            const auto waiting = takers.slots();
            if (press.key != Keyboard::BACK || waiting.empty())
                return;
            press.cancelled = true;
            waiting.back()->call();
        });
    }

    Signal<> takers;
};

} // namespace

void registerBackButtonForAndroid(Context &scope, std::function<void()> callback) {
    scope.add(World::current().get<BackKey>().takers, std::move(callback));
}
