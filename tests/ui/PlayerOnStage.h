#pragma once
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/managers/platformBridges.h"
#include "logic/Settings.h"
#include "lumosdk/core/Lumo.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "support/HeardSounds.h"
#include "support/json.h"
#include "ui/screenManager/ScreenManager.h"
#include "util/UIUtils.h"

// A signed-in player without a server, on the real screens unless a test brings others. What the analytics are told can
// be read. The device may get its services before anybody asks for them.
struct PlayerOnStage : GameStage {
    explicit PlayerOnStage(QSize size = {640, 960}, std::shared_ptr<IScreenManager> otherScreens = {},
                           const std::function<void(World &)> &equip = {})
        : GameStage(size) {
        if (equip)
            equip(world);
        UIUtils::setStage(stage.root, size);
        Settings::instance().set("CHECK_VERSION_URL", "http://127.0.0.1:1/version/");
        Services services;
        services.trackerManager = tracker;
        Lumo::config({"Trivella", "free_dev", "1", ""}, platformBridges(services));
        screens = ScreenManager::create(*stage.root);
        hub = &world.add<Game>(otherScreens ? otherScreens : screens, services, "1");
        user = hub->session.user = std::make_shared<GameUser>();
        user->id = "7";
    }

    QString said(const QByteArray &path) const { return dynamic_cast<Text *>(find(path))->text(); }
    QStringList events() { return std::exchange(tracker->events, {}); }

    struct Tracker final : ITrackerManager {
        void logEvent(const QString &name, const QJsonObject &) override { events << name; }
        QStringList events;
    };
    const std::shared_ptr<Tracker> tracker = std::make_shared<Tracker>();
    HeardSounds &sounds = HeardSounds::of(world);
    std::shared_ptr<ScreenManager> screens;
    Game *hub = nullptr;
    std::shared_ptr<GameUser> user;
};

// Where the player has gone on to.
struct Elsewhere final : Screen {};
