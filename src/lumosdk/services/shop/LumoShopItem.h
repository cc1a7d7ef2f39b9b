#pragma once
#include "lumosdk/core/LumoModel.h"

// Something that the platform's shop offers.
class LumoShopItem : public LumoModel {
public:
    static constexpr auto STORE_LOCAL = "Local", STORE_APPSTORE = "AppStore", STORE_GOOGLEPLAY = "GooglePlay",
                          STORE_AMAZON = "Amazon", STORE_FACEBOOK = "Facebook";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &store() const { return _store; }
    const QString &storeID() const { return _storeID; }
    const QString &title() const { return _title; }
    const QString &description() const { return _description; }
    const QString &type() const { return _type; }
    const QString &previewURL() const { return _previewURL; }
    const QJsonValue &appData() const { return _appData; }
    double price() const { return _price; }
    bool owned() const { return _owned; } // by the signed-in user

private:
    QString _store, _storeID, _title, _description, _type, _previewURL;
    QJsonValue _appData;
    double _price = 0;
    bool _owned = false;
};
