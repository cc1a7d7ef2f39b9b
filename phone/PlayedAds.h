#pragma once
#include "platform/bridges/MoPubBridge.h"

// Posters of the films, from the local stand-in of the servers: their place is known by its address.
class PlayedAds final : public MoPubBridge {
public:
    bool isSupported() const override { return true; }
    void setStage(Stage &stage) override { _stage = &stage; }
    std::shared_ptr<MoPubBanner> createBanner(const QString &unitId) override;
    std::shared_ptr<MoPubInterstitial> createInterstitial(const QString &unitId) override;

private:
    Stage *_stage = nullptr;
};
