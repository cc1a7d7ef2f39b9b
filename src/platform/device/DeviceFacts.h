#pragma once
#include <QLocale>
#include <QSize>
#include <QSysInfo>

// What the game's rules ask of the device. Settings and tests may change it, so that each rule can be tried anywhere.
struct DeviceFacts {
    static DeviceFacts &instance();

    DeviceFacts();

    QString manufacturer = "Desktop"; // holds "iOS" or "Android" on theirs
    QString operatingSystem = QSysInfo::prettyProductName();
    QString model, osVersion; // empty on a desktop
    QSize screenSize;         // in pixels
    double dotsPerInch = 0;
    QLocale locale;

    // "fr", and "fr-FR".
    QString language() const { return locale.bcp47Name().left(2); }
    QString localeName() const { return locale.name().replace('_', '-'); }
};
