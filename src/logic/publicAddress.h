#pragma once
#include "logic/GameConfig.h"
#include "platform/data/replaceFirst.h"

// Some addresses name the storage of pictures as browsers see it, where only people who are signed in get in. And some
// name the bucket of the game's pictures as a folder, though it has a host of its own.
inline QString publicAddress(const QString &url) {
    const auto inUrl = [](const QString &host) { return "://" + host + '/'; };
    const QString storage = inUrl(GameConfig::STORAGE_HOST), assets = GameConfig::STORAGE_ASSETS_HOST;
    const QString address = replaceFirst(url, inUrl(GameConfig::STORAGE_BROWSER_HOST), storage);
    return assets.isEmpty() ? address : replaceFirst(address, storage + "tr-assets/", inUrl(assets));
}
