#pragma once
#include "lumosdk/utils/TriggerFuture.h"

// The ids by which a device can be known again. It asks for them as it is made, and each is empty until it has come.
class DeviceIdProvider {
public:
    DeviceIdProvider();

    // Succeeds when all have come. Fails when that takes too long; one that comes later is known all the same.
    Future<> init() const;
    QString getID() const { return _ids->id; }
    QString getIDFV() const { return _ids->idfv; } // of the vendor
    QString getIDFA() const { return _ids->idfa; } // for advertising

private:
    struct Ids {
        QString id, idfv, idfa;
        int answered = 0;
        TriggerFuture<> known = {};
    };
    std::shared_ptr<Ids> _ids = std::make_shared<Ids>();
};
