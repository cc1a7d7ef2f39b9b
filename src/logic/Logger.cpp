/*
 * Writes messages to the platform's log and passes errors on to listeners too.
 */
#include "logic/Logger.h"

#include "platform/data/Secrets.h"
#include "platform/Log.h"
#include "platform/World.h"

namespace {
struct Errors {
    Signal<const QString &, const QString &> logged;
};
} // namespace

void Logger::info(const QString &title, const QString &detail) {
    Log().info(title, detail);
}
void Logger::warn(const QString &title, const QString &detail) {
    Log().warn(title, detail);
}

void Logger::error(const QString &title, const QString &detail) {
    Log().error(title, detail);
    errorLogged().dispatch(title, withoutSecrets(detail));
}

// The signal belongs to the current `World`, so listeners added in one world don't hear the errors
// of another.
Signal<const QString &, const QString &> &Logger::errorLogged() {
    return World::current().get<Errors>().logged;
}
