#pragma once
#include "lumosdk/services/app/LumoApp.h"

class AppService {
public:
    static AppService &instance();

    LumoApp *getCachedApp(const QString &id) const;

    // Takes a payload in. None without an id.
    LumoApp *processAppData(const QJsonObject &payload) const;
};
