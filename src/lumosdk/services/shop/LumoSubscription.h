#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoApp;
class LumoSubscriptionItem;

// What renews a VIP status. Its id is its token.
class LumoSubscription final : public LumoModel {
public:
    static constexpr auto STATE_ACTIVE = "active", STATE_CANCELED = "canceled", STATE_PENDING_CANCEL = "pendingCancel";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &token() const { return _token; }
    const QString &storeURL() const { return _storeURL; }
    const QString &state() const { return _subState; }
    const QString &store() const { return _store; }
    const QString &fromAppName() const { return _fromAppName; }
    LumoApp *fromApp() const { return _fromApp; }
    const QString &nextBillDate() const { return _nextBillDate; }
    double quantity() const { return _quantity; } // days
    LumoSubscriptionItem *product() const { return _product; }

    void setFromApp(LumoApp *app) { changeProperty(_fromApp, app); }
    void setProduct(LumoSubscriptionItem *product) { changeProperty(_product, product); }

private:
    QString _token, _storeURL, _subState, _store, _fromAppName, _nextBillDate;
    LumoApp *_fromApp = nullptr;
    double _quantity = 0;
    LumoSubscriptionItem *_product = nullptr;
};
