#pragma once
#include "platform/bridges/NativeCapabilities.h"

// A device with these apps on it, by their schemes, which opens nothing but writes it down.
struct InstalledApps final : NativeCapabilities {
    static void addTo(World &world) { world.add<NativeCapabilities, InstalledApps>(); }
    static InstalledApps &instance() { return static_cast<InstalledApps &>(NativeCapabilities::instance()); }

    QStringList schemes, opened, textMessages;

    bool canOpenURL(const QString &address) const override {
        return address.startsWith("http") || schemes.contains(QUrl(address).scheme());
    }
    void openURL(const QString &address) override { opened << address; }
    bool hasSmsEnabled() const override { return true; }
    void sendMsgWithSms(const QString &message, const QString &) override { textMessages << message; }
};
