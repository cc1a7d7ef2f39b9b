#pragma once
#include "platform/World.h"

// The way to a service of the device or of another company. A bridge by itself stands for a service that is not there:
// it answers each question with no and each request once, from a later turn of the event loop, and reports nothing
// unasked. A real service derives from it and takes its place, as does one that a test plays:
// `world.add<PinterestBridge, RealPinterest>()`.
template <class T> class NativeBridge {
public:
    static T &instance() { return World::current().get<T>(); }

    virtual ~NativeBridge() = default;
    NativeBridge(const NativeBridge &) = delete;

protected:
    NativeBridge() = default;

    template <class F, class... Args> static void later(F answer, Args... args) {
        World::current().clock.after(0, [=] { answer(args...); });
    }
};
