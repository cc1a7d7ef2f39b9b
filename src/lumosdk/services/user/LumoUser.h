#pragma once
#include "lumosdk/core/LumoModel.h"

class LumoUser : public LumoModel {
public:
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    bool hasVIP() const { return _hasVip; }

private:
    bool _hasVip = false, _deleted = false;
};
