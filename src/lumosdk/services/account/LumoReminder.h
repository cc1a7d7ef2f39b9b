#pragma once
#include "lumosdk/core/LumoModel.h"

#include <limits>

// An address or a number that the signed-in user has yet to verify. Its id is that address or number.
class LumoReminder final : public LumoModel {
public:
    static constexpr auto TYPE_EMAIL = "email", TYPE_PHONE = "phoneNumber";
    static const RecordClass CLASS;

    using LumoModel::LumoModel;
    const RecordClass &recordClass() const override { return CLASS; }

    const QString &type() const { return _type; }
    const QString &content() const { return _content; }
    double deadline() const { return _deadline; }
    // Why the last message about it could not be sent.
    const QString &error() const { return _error; }

private:
    QString _type, _content, _error;
    double _deadline = std::numeric_limits<double>::infinity();
};
