#include "platform/device/Application.h"

#include "platform/device/ApplicationEvents.h"

bool Application::notify(QObject *receiver, QEvent *event) {
    // Inside the handler, so that an error without a listener can go on its way.
    const auto report = [](const std::exception *error) {
        auto &uncaught = ApplicationEvents::instance().uncaughtError;
        if (uncaught.slots().empty())
            throw;
        uncaught.dispatch(error);
        return false;
    };
    try {
        return QApplication::notify(receiver, event);
    } catch (const std::exception &error) {
        return report(&error);
    } catch (...) {
        return report(nullptr);
    }
}
