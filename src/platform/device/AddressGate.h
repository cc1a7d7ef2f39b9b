#pragma once
#include "platform/events/Signal.h"

#include <functional>
#include <QUrl>

// Decides which addresses may be opened: in the browser, the mail program, a store, another app. Opens them through
// the system; `NativeCapabilities` asks `allows` before the native code of a phone opens one.
// Addresses come from servers and other players, and a system would start files and programs just as well.
class AddressGate {
public:
    static AddressGate &instance();

    // Whether an address is of a kind that may be opened.
    static bool allows(const QUrl &address);
    // Does nothing but log an address of another kind.
    void open(const QString &address) const;
    // The device has no program for an address that passed.
    Signal<> notOpened;

    // For tests: what opens the addresses that pass.
    std::function<void(const QUrl &)> opener;

private:
    friend class World;
    AddressGate();
};
