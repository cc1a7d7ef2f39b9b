#pragma once
#include "logic/GameConfig.h"
#include "platform/data/replaceFirst.h"

// Some addresses name the storage of pictures as browsers see it, where only people who are signed in get in.
inline QString publicAddress(const QString &url) {
    const auto inUrl = [](const QString &host) { return "://" + host + '/'; };
    return replaceFirst(url, inUrl(GameConfig::STORAGE_BROWSER_HOST), inUrl(GameConfig::STORAGE_HOST));
}
