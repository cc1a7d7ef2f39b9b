#pragma once
#include "platform/events/Slot.h"

#include <algorithm>
#include <vector>

// Calls everybody who has registered, in that order, inside `dispatch`.
// Listeners may add and remove listeners meanwhile, and may destroy the signal itself:
// a removed one is not called any more, an added one from the next dispatch on.
template <class... Args> class Signal {
public:
    using Registered = CallbackSlot<Args...>;

    template <class F> SlotPtr add(F callback) { return append(std::move(callback), Registered::Calls::Many); }
    template <class F> SlotPtr addOnce(F callback) { return append(std::move(callback), Registered::Calls::One); }

    void dispatch(Args... args) {
        for (const auto &slot : slots())
            slot->call(args...);
    }

    // Whether a dispatch would reach anybody now.
    bool isHeard() const {
        return std::any_of(_slots.begin(), _slots.end(), [](const auto &slot) { return slot->isEnabled(); });
    }

    // Those registered now, for a caller that stops half-way or dispatches later.
    std::vector<std::shared_ptr<Registered>> slots() {
        std::erase_if(_slots, [](const auto &slot) { return slot->isRemoved(); });
        return _slots;
    }

    void removeAll() {
        for (const auto &slot : std::exchange(_slots, {}))
            slot->remove();
    }

private:
    template <class F> SlotPtr append(F callback, typename Registered::Calls calls) {
        std::erase_if(_slots, [](const auto &slot) { return slot->isRemoved(); });
        return _slots.emplace_back(std::make_shared<Registered>(std::move(callback), calls));
    }

    std::vector<std::shared_ptr<Registered>> _slots;
};
