#pragma once
#include "ui/screens/shop/ShopList.h"

// How long the player is a VIP, and what that brings.
class VipList final : public ShopList {
public:
    VipList();

private:
    void arrived() override;

    const std::shared_ptr<Clip> _status;
};
