#pragma once
#include "Advert.h"
#include "platform/bridges/OfferWallBridge.h"

// Coins for watching the poster of a film. The local stand-in of the servers gives them; its address is the app's id.
class PlayedOfferWall final : public OfferWallBridge {
public:
    void connect(const QString &appId, const QString &secretKey) override;
    bool isConnected() const override { return !_address.isEmpty(); }
    void setUserID(const QString &id) override { _player = id; }
    void showOffers() override;

private:
    void loadNext();
    void show(const Advert &advert);
    // Each viewing earns its coins once, also when they are asked for again.
    void reward(const Advert &advert, const QString &viewing);

    QString _address, _token, _player;
    AdvertLoader _loader;
    std::vector<Advert> _next; // so that the wall opens at once
    SlotPtr _reward;
};
