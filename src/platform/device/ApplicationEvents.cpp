/*
 * Turns application state changes, file-open events and command-line links into signals. The first
 * call of `instance` needs an existing application object, since the constructor connects to it.
 */
#include "platform/device/ApplicationEvents.h"

#include "platform/World.h"

#include <QFileOpenEvent>
#include <QGuiApplication>
#include <QRegularExpression>

ApplicationEvents &ApplicationEvents::instance() {
    return World::current().get<ApplicationEvents>();
}

ApplicationEvents::ApplicationEvents()
    : _isActive(QGuiApplication::applicationState() == Qt::ApplicationActive) {
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        const bool isActive = state == Qt::ApplicationActive;
        // Going from inactive to hidden or suspended changes the state but not this flag, so
        // `deactivated` is not sent twice.
        if (std::exchange(_isActive, isActive) != isActive)
            (isActive ? activated : deactivated).dispatch();
    });
    qGuiApp->installEventFilter(this);
    World::current().clock.after(0, [this] {
        // Plain paths and options starting with a dash don't match; only the first link is used.
        const QStringList links = QCoreApplication::arguments().filter(QRegularExpression("^\\w[\\w.+-]*://"));
        if (!links.isEmpty())
            invoked.dispatch(links.first());
    });
}

// The system hands links to a program that runs already.
bool ApplicationEvents::eventFilter(QObject *receiver, QEvent *event) {
    if (event->type() != QEvent::FileOpen)
        return QObject::eventFilter(receiver, event);
    // The type check above makes the cast valid. Returning true keeps the event from going
    // further.
    invoked.dispatch(static_cast<QFileOpenEvent *>(event)->url().toString());
    return true;
}
