#pragma once
#include "lumosdk/bridges/IDeviceIdProvider.h"
#include "lumosdk/utils/TriggerFuture.h"

// Asks for the ids of the device as it is made.
class DeviceIdProvider final : public IDeviceIdProvider {
public:
    DeviceIdProvider();

    // Fails when they take too long. One that comes later is known all the same.
    Future<> init() override;
    QString getID() const override { return _ids->id; }
    QString getIDFV() const override { return _ids->idfv; }
    QString getIDFA() const override { return _ids->idfa; }

private:
    struct Ids {
        QString id, idfv, idfa;
        int answered = 0;
        TriggerFuture<> known = {};
    };
    const std::shared_ptr<Ids> _ids = std::make_shared<Ids>();
};
