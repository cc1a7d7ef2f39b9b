/*
 * Reads locale and main screen from the system once, at construction, and the process's memory
 * anew at each call.
 */
#include "platform/device/DeviceFacts.h"

#include "platform/World.h"

#include <QFile>
#include <QGuiApplication>
#include <QScreen>

DeviceFacts &DeviceFacts::instance() {
    return World::current().get<DeviceFacts>();
}

DeviceFacts::DeviceFacts()
    : locale(QLocale::system()) {
    if (locale.language() == QLocale::C) // a system without any
        locale = QLocale("en-US");
    // A QGuiApplication with a screen must exist by now, as the pointer is dereferenced unchecked.
    const QScreen &screen = *QGuiApplication::primaryScreen();
    // Qt counts in logical pixels: 400 x 800 at a ratio of 2 becomes 800 x 1600.
    screenSize = screen.size() * screen.devicePixelRatio();
    dotsPerInch = screen.physicalDotsPerInch() * screen.devicePixelRatio();
}

qint64 DeviceFacts::privateMemory() {
    QFile status("/proc/self/status");
    if (!status.open(QIODevice::ReadOnly))
        return 0;
    const QString text = QString::fromLatin1(status.readAll());
    // "RssAnon: 1500 kB" gives 1,536,000; without such a line the text is empty and the result 0.
    return text.section("RssAnon:", 1).section("kB", 0, 0).trimmed().toLongLong() * 1024;
}
