#pragma once
#include "platform/events/Signal.h"

#include <QString>

// The log of the game. Errors are also told to whoever gathers them.
namespace Logger {

void info(const QString &title, const QString &detail = {});
void warn(const QString &title, const QString &detail = {});
void error(const QString &title, const QString &detail = {});

Signal<const QString &, const QString &> &errorLogged();

} // namespace Logger
