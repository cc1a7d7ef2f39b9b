#include "lumosdk/services/app/LumoApp.h"

#include "lumosdk/core/Lumo.h"
#include "lumosdk/core/RecordClass.h"

const RecordClass LumoApp::CLASS{
    "com.orbwell.lumosdk.services.app::LumoApp",
    &LumoModel::CLASS,
    {
        field("_displayName", &LumoApp::_displayName, {"appName"}),
        field("_iconURL", &LumoApp::_iconURL, {"iconUrl"}),
        field("_installURL", &LumoApp::_installURL, {"installUrl"}),
        field("_numEvents", &LumoApp::_numEvents, {"nbPendingEvents"}),
        field("_availableToUser", &LumoApp::_availableToUser, {"availableToUser"}),
        field("_host", &LumoApp::_host, {"host"}),
        field("_authToken", &LumoApp::_authToken, {"authToken"}),
        field("_openURLs", &LumoApp::_openURLs, {"openUrls"}, Items::Some),
    },
};

QString LumoApp::openURL() const {
    const NativeCapabilities &device = Lumo::bridges().nativeCapabilities;
    const auto found =
        std::ranges::find_if(_openURLs, [&](const QString &address) { return device.canOpenURL(address); });
    return found == _openURLs.end() ? QString() : *found;
}
