#pragma once
#include "logic/managers/AdManager.h"
#include "logic/managers/IPushNotificationManager.h"
#include "logic/managers/IRefererManager.h"
#include "logic/managers/ITrackerManager.h"
#include "logic/managers/IVideoManager.h"
#include "logic/managers/MobileLocalDiscovery.h"
#include "lumosdk/bridges/IFacebook.h"

#include <memory>

// What the game asks of the device and of other companies. None is ever null: one that is left out is not there.
struct Services {
    std::shared_ptr<ITrackerManager> trackerManager = std::make_shared<ITrackerManager>();
    std::shared_ptr<IFacebook> facebookInterface = std::make_shared<IFacebook>();
    std::shared_ptr<IPushNotificationManager> pushNotificationManager = std::make_shared<IPushNotificationManager>();
    std::shared_ptr<IRefererManager> refererManager = std::make_shared<IRefererManager>();
    std::shared_ptr<AdManager> adManager = std::make_shared<AdManager>();
    std::shared_ptr<IVideoManager> videoManager = std::make_shared<IVideoManager>();
    std::shared_ptr<MobileLocalDiscovery> localDiscoveryManager = std::make_shared<MobileLocalDiscovery>();
};
