#include "platform/device/DeviceFacts.h"

#include "platform/World.h"

#include <QGuiApplication>
#include <QScreen>

DeviceFacts &DeviceFacts::instance() {
    return World::current().get<DeviceFacts>();
}

DeviceFacts::DeviceFacts()
    : locale(QLocale::system()) {
    if (locale.language() == QLocale::C) // a system without any
        locale = QLocale("en-US");
    const QScreen &screen = *QGuiApplication::primaryScreen();
    screenSize = screen.size() * screen.devicePixelRatio();
    dotsPerInch = screen.physicalDotsPerInch() * screen.devicePixelRatio();
}
