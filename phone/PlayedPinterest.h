/*
 * Reports pinning as possible on each device and leaves the pin itself to createPin.
 */
#pragma once
#include "platform/bridges/PinterestBridge.h"

class PlayedPinterest final : public PinterestBridge {
public:
    bool isSupported() const override { return true; }
    bool canPin() const override { return true; }
    void createPin(const QString &pictureUrl, const QString &link, const QString &description) override;
};
