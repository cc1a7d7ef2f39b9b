#pragma once
#include "platform/time/Clock.h"
#include "platform/time/Frames.h"

#include <QString>
#include <vector>

// Owns everything that lives as long as one run of the game. What the program reaches through a static
// `instance` only looks in here, so a test can end a run at any moment and begin the next on the same data.
class World {
public:
    explicit World(Clock::Mode mode, QString dataFolder);
    ~World();
    World(const World &) = delete;

    static World &current();

    const QString dataFolder;
    Clock clock;
    Frames frames;

    // The one object of a class, made at its first use. They end in the reverse order of their making.
    template <class T> T &get() {
        if (T *existing = find<T>())
            return *existing;
        return add<T>();
    }
    // Makes it now, for a class that needs arguments or has a stand-in derived from it (T is what others ask for).
    template <class T, class Made = T, class... Args> Made &add(Args &&...args) {
        auto made = std::shared_ptr<Made>(new Made(std::forward<Args>(args)...));
        Made &object = *made;
        _objects.push_back({&KEY<T>, std::static_pointer_cast<T>(std::move(made))});
        return object;
    }
    template <class T> T *find() const {
        for (const auto &object : _objects)
            if (object.key == &KEY<T>)
                return static_cast<T *>(object.pointer.get());
        return nullptr;
    }

private:
    // Tells the classes apart by its address. Everything asks for objects all the time, and a type_info may have to
    // compare names.
    template <class T> static inline char KEY = 0;

    struct Object {
        const void *key;
        std::shared_ptr<void> pointer;
    };
    std::vector<Object> _objects;
    World *const _outer;
};
