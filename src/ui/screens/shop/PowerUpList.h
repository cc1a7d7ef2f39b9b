/*
 * Declares the tab that sells power-ups; its packs are given once, so new ones need a new list.
 */
#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/shop/ShopList.h"
#include "ui/scroll/RowList.h"

// Power-ups in packs, for coins.
class PowerUpList final : public ShopList {
public:
    explicit PowerUpList(const PowerUpOffers &packs);

private:
    void arrived() override;

    std::shared_ptr<Clip> _owned;
    const std::shared_ptr<RowList> _packs = std::make_shared<RowList>();
};
