#pragma once
#include "lumosdk/services/shop/LumoShopItem.h"

// An offer of VIP time.
class LumoSubscriptionItem final : public LumoShopItem {
public:
    static constexpr auto TYPE_VIP_OFFER = "vipOffer";
    static const RecordClass CLASS;

    using LumoShopItem::LumoShopItem;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &billingPeriod() const { return _billingPeriod; }
    double quantity() const { return _quantity; }           // days
    bool isSubscription() const { return _isSubscription; } // renews itself

private:
    QString _billingPeriod;
    double _quantity = 0;
    bool _isSubscription = false;
};
