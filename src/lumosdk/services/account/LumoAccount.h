#pragma once
#include "lumosdk/core/LumoModel.h"

// The part of the signed-in user that nobody else sees.
class LumoAccount final : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &authToken() const { return _authToken; }

private:
    QString _authToken;
};
