/*
 * Keeps a timer for each waiting notification and shows its text on the desktop when the time
 * comes, unless the game is in the foreground. A repeating one then plans its own successor by
 * calling sendLocalNotification again with the next time.
 */
#include "PlayedNotifications.h"

#include <QApplication>
#include <QDateTime>
#include <QSystemTrayIcon>
#include <QTimeZone>
#include <QWidget>

namespace {

// Works in seconds and in UTC, so a day is the same length all year. A month later than 31 January
// is the last day of February. The 0 means that nothing follows.
qint64 next(qint64 time, PushNotification::Recurrence recurrence) {
    const QDateTime last = QDateTime::fromSecsSinceEpoch(time, QTimeZone::utc());
    switch (recurrence) {
    case PushNotification::Recurrence::Daily:
        return last.addDays(1).toSecsSinceEpoch();
    case PushNotification::Recurrence::Week:
        return last.addDays(7).toSecsSinceEpoch();
    case PushNotification::Recurrence::Month:
        return last.addMonths(1).toSecsSinceEpoch();
    case PushNotification::Recurrence::Year:
        return last.addYears(1).toSecsSinceEpoch();
    default:
        return 0;
    }
}

// The message belongs to an icon, which goes soon after it.
void showOnDesktop(const QString &title, const QString &text) {
    constexpr int SHOWN_FOR = 10'000;
    if (!QSystemTrayIcon::isSystemTrayAvailable() || !QSystemTrayIcon::supportsMessages())
        return;
    QWidget *window = QApplication::topLevelWidgets().value(0);
    while (window && window->parentWidget()) // one of the phone's own lies over the game's
        window = window->parentWidget();
    // Made once, at the first notification, and reused by later ones.
    static QSystemTrayIcon *const icon = [window] {
        auto *made = new QSystemTrayIcon(window ? window->windowIcon() : QIcon(), qApp);
        if (window)
            QObject::connect(made, &QSystemTrayIcon::messageClicked, window, &QWidget::activateWindow);
        return made;
    }();
    icon->show();
    icon->showMessage(title, text, icon->icon(), SHOWN_FOR);
    World::current().clock.after(2 * SHOWN_FOR, [] { icon->hide(); });
}

} // namespace

PlayedNotifications::PlayedNotifications()
    : show(showOnDesktop) {}

void PlayedNotifications::sendLocalNotification(const QString &text, qint64 time, const QString &title,
                                                Recurrence recurrence, int id) {
    // An id other than 0 has one notification waiting at most, as the new one replaces the old.
    // With 0, several wait side by side.
    if (id != 0)
        cancelLocalNotification(id);
    Clock &clock = World::current().clock;
    // Seconds become milliseconds here, to match the clock. A time in the past gives a negative
    // delay, which is raised to 0.
    const double delay = double(time) * 1000 - double(clock.wallTime());
    std::erase_if(_waiting, [](const auto &each) { return each.second->isRemoved(); });
    _waiting.emplace(id, clock.after(std::max(delay, 0.), [=, this] {
        if (!_isInForeground)
            show(title, text);
        // Counts from the planned time and not from now, so lateness doesn't add up. It also runs
        // when the text was held back in the foreground.
        if (const qint64 again = next(time, recurrence))
            sendLocalNotification(text, again, title, recurrence, id);
    }));
}

void PlayedNotifications::cancelLocalNotification(int id) {
    const auto [first, last] = _waiting.equal_range(id);
    std::for_each(first, last, [](const auto &each) { each.second->remove(); });
    _waiting.erase(first, last);
}
