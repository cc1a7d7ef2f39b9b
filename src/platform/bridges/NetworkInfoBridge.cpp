/*
 * Answers from Qt's network information. Where Qt has none loaded, instance() is null and both
 * answers are yes; an unknown medium counts as Wi-Fi too.
 */
#include "platform/bridges/NetworkInfoBridge.h"

#include <QNetworkInformation>

bool NetworkInfoBridge::isConnected() const {
    const auto *network = QNetworkInformation::instance();
    return !network || network->reachability() != QNetworkInformation::Reachability::Disconnected;
}

bool NetworkInfoBridge::isOnWifi() const {
    const auto *network = QNetworkInformation::instance();
    return isConnected() && (!network || network->transportMedium() != QNetworkInformation::TransportMedium::Cellular);
}
