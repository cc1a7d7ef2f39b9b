#pragma once
#include "logic/controller/AbstractController.h"
#include "logic/records/Lists.h"

// Players whose devices are nearby while an opponent is chosen.
class NearbyPlayers final : public AbstractController {
public:
    explicit NearbyPlayers(Game &game);

    void startSearch();
    void endSearch();
    void showFound() const;

private:
    void onFoundPeer(const QString &name);
    void takePeer(LumoProfile &profile);

    PeerList _foundPeers = std::make_shared<PeerList::element_type>();
};
