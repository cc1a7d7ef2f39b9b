/*
 * Shows notifications one at a time. The layer's children tell whether one is on display, the
 * queue holds the rest in order of arrival, and the removal of one brings on the next.
 */
#include "logic/controller/AchievementController.h"
#include "logic/Game.h"
#include "ui/notifications/AchievementNotification.h"
#include "ui/screenManager/ScreenManager.h"

void ScreenManager::queueAchievementNotification(const QString &name, const QString &imageUrl) {
    queueNotification(std::make_shared<AchievementNotification>(name, imageUrl));
}

void ScreenManager::queueNotification(const NodePtr &notification) {
    if (_notificationLayer->children().empty())
        displayNotification(notification);
    else
        _notificationQueue.push_back(notification);
}

void ScreenManager::displayNotification(const NodePtr &notification) {
    // Set before the node is added, so that its removal cannot be missed. With A on display and B
    // and C queued, A's removal shows B and leaves C; after C the queue is empty and progress is
    // reported.
    notification->on(Event::REMOVED, [this] {
        if (_notificationQueue.empty())
            return Game::instance().achievementController->reportProgress();
        // Taken out before pop_front(), which destroys the slot.
        const NodePtr next = std::move(_notificationQueue.front());
        _notificationQueue.pop_front();
        displayNotification(next);
    });
    _notificationLayer->add(notification);
}
