#pragma once
#include "Advert.h"
#include "platform/bridges/OfferWallBridge.h"

// Coins for watching the poster of a film. The local stand-in of the servers gives them; its address is the app's id.
class PlayedOfferWall final : public OfferWallBridge {
public:
    void connect(const QString &appId, const QString &secretKey) override {
        _address = appId;
        _token = secretKey;
    }
    bool isConnected() const override { return !_address.isEmpty(); }
    void setUserID(const QString &id) override { _player = id; }
    void showOffers() override;

private:
    void offer(const std::vector<Advert> &adverts);
    void show(const Advert &advert);
    void reward(const Advert &advert);

    QString _address, _token, _player;
    AdvertLoader _loader;
    SlotPtr _reward;
};
