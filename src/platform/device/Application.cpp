#include "platform/device/Application.h"

#include "platform/device/ApplicationEvents.h"

#include <QLoggingCategory>
#include <QNetworkInformation>

Application::Application(int &count, char **arguments)
    : QApplication(count, arguments) {
    // All is drawn by the processor, so pictures of films had to come back from the graphics card each time.
    setAttribute(Qt::AA_ForceRasterWidgets);
#if defined(Q_OS_LINUX) && !defined(Q_OS_ANDROID)
    // Qt's other engine needs packages of its own for MP4. This one tells with each film which hardware it lacks.
    if (!qEnvironmentVariableIsSet("QT_MEDIA_BACKEND"))
        qputenv("QT_MEDIA_BACKEND", "ffmpeg");
    QLoggingCategory::setFilterRules("default.debug=false");
#endif
    // Some systems know the network only once the event loop has run, so this can't wait for the first question.
    QNetworkInformation::loadBackendByFeatures(QNetworkInformation::Feature::Reachability);
}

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
