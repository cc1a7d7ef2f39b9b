#pragma once
#include "platform/bridges/PushNotification.h"
#include "platform/events/Slot.h"

// Notifications of the desktop, where it has them, for as long as the game runs. As on a phone, none shows while the
// player looks at the game.
class PlayedNotifications final : public PushNotification {
public:
    PlayedNotifications();

    void setIsAppInForeground(bool isInForeground) override { _isInForeground = isInForeground; }
    void sendLocalNotification(const QString &text, qint64 time, const QString &title, Recurrence recurrence,
                               int id) override;
    void cancelLocalNotification(int id) override;

    // For tests: what shows them.
    std::function<void(const QString &title, const QString &text)> show;

private:
    std::multimap<int, SlotPtr> _waiting; // by their ids
    bool _isInForeground = true;
};
