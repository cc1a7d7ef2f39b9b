#include "platform/device/ApplicationEvents.h"

#include "platform/World.h"

#include <QGuiApplication>
#include <QRegularExpression>

ApplicationEvents &ApplicationEvents::instance() {
    return World::current().get<ApplicationEvents>();
}

ApplicationEvents::ApplicationEvents()
    : _isActive(QGuiApplication::applicationState() == Qt::ApplicationActive) {
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, &_life, [this](Qt::ApplicationState state) {
        const bool isActive = state == Qt::ApplicationActive;
        if (std::exchange(_isActive, isActive) != isActive)
            (isActive ? activated : deactivated).dispatch();
    });
    World::current().clock.after(0, [this] {
        const QStringList links = QCoreApplication::arguments().filter(QRegularExpression("^\\w[\\w.+-]*://"));
        if (!links.isEmpty())
            invoked.dispatch(links.first());
    });
}
