#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoSubscription;

// The VIP status of the signed-in user.
class LumoVip final : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    bool isActive() const { return _isActive; }
    // Seconds since 1970, as a text.
    const QString &endDate() const { return _endDate; }
    // None when the status was bought or given for a time.
    LumoSubscription *subscription() const { return _subscription; }
    void setSubscription(LumoSubscription *subscription) { changeProperty(_subscription, subscription); }

private:
    bool _isActive = false;
    QString _endDate;
    LumoSubscription *_subscription = nullptr;
};
