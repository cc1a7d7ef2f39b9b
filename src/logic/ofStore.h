#pragma once
#include <QString>

// What differs between the stores that devices get the game from, such as its page there.
struct PerStore {
    QString apple, google, amazon;
    QString none; // for a device without any of them
};

// That of the device's own store.
QString ofStore(const PerStore &choices);
