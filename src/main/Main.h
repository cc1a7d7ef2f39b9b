#pragma once
#include "logic/managers/RefererMobileManager.h"
#include "platform/display/Stage.h"
#include "util/Context.h"

class Game;

// Starts the game, hands the player over to it, and tells it from then on when the player leaves and comes back.
class Main {
public:
    // The stage shows a plain ground until the game begins with the first frame.
    explicit Main(Stage &stage);

    static void applyDeviceSettings();
    // The stage of a phone, which is all of its screen. It stands upright also when the phone is held sideways.
    static QSize fullScreen();
    // The largest stage on a screen: all of it, or its middle when it is wider than the game is drawn for.
    static QSize uprightStage(QSize screen);

private:
    void initGame();
    void readDescriptor() const;
    void configurePlatform();
    void verifyUser();
    void connectServices();

    void onFocusOut();
    void onFocusIn();

    Stage &_stage;
    NodePtr _background;
    const std::shared_ptr<RefererMobileManager> _refererManager = std::make_shared<RefererMobileManager>();
    Game *_game = nullptr;
    std::optional<double> _lastFocusIn; // by the clock
    bool _wasLeft = false;
    SlotPtr _handOver;
    Context _life;
};
