#pragma once
#include "logic/values/Countdown.h"
#include "util/Context.h"

#include <QString>

// Whether the player is a VIP, and for how long.
class VipTimeUIManager {
public:
    static VipTimeUIManager &instance();

    // When the status ends, in seconds since 1970; 0 for none.
    void initClock(qint64 end) { _countdown.countTo(end); }
    void sync() { _countdown.sync(); }

    bool isVip() const { return _isVip; }
    // Soon, or not long ago.
    bool isVipStatusExpiringSoon() const { return _willExpireSoon || _expired; }
    // Such as "2d 23h"; nothing for who has not been a VIP lately.
    QString computeTimeLeft() const;

    Signal<> statusChanged;
    // For displays on which VIPs may do more, such as a chat.
    template <class F> SlotPtr registerChatCallback(Context &scope, F callback) {
        return scope.add(statusChanged, std::move(callback));
    }
    // Each second, for displays.
    Signal<> updated;

private:
    friend class World;
    VipTimeUIManager();

    void update();

    Countdown _countdown;
    bool _isVip = false, _willExpireSoon = false, _expired = false;
};
