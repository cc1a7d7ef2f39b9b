#pragma once
#include "logic/values/Countdown.h"
#include "util/Context.h"

class Clip;

// Whether the player is a VIP, and for how long, on every line and panel that tells it.
class VipTimeUIManager {
public:
    static VipTimeUIManager &instance();

    // When the status ends, in seconds since 1970; 0 for none.
    void initClock(qint64 end) { _countdown.countTo(end); }
    void sync() { _countdown.sync(); }

    bool isVip() const { return _isVip; }
    // Soon, or not long ago.
    bool isVipStatusExpiringSoon() const { return _willExpireSoon || _expired; }
    Signal<> statusChanged;

    // Each shows the status until the scope ends: a line with `title` and `time`, and a panel with `title` and one of
    // `expirationTime` and `expiredTime`.
    void registerVipMobileStatus(Context &scope, Clip &line);
    void registerVipShopMobileStatus(Context &scope, Clip &panel);

private:
    friend class World;
    VipTimeUIManager();

    void update();
    QString computeTimeLeft() const;
    void showOnLine(const Clip &line) const;
    void showOnPanel(const Clip &panel, double timeSize) const;

    Countdown _countdown;
    Signal<> _updated;
    bool _isVip = false, _willExpireSoon = false, _expired = false;
};
