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

    bool isiOS() const { return manufacturer.contains("iOS"); }
    bool isiOS6() const { return operatingSystem.contains("iPhone OS 6"); }
    bool isiOS7() const { return isiOS() && operatingSystem.contains("OS 7."); }
    bool isiOS8() const { return operatingSystem.contains("iPhone OS 8"); }
    // Whose screen has more pixels than its first processor could move.
    bool isNewIPad() const { return isiOS() && (screenSize == QSize(1536, 2048) || screenSize == QSize(2048, 1536)); }
    bool isIdeviceHighDpi() const { return dotsPerInch > 200; }
    bool isiPad() const { return operatingSystem.contains("iPad") || model.contains("iPad"); }
    bool isAndroid() const { return manufacturer.contains("Android"); }
    bool isAmazon() const { return model.contains("Amazon"); }

    // "fr", and "fr-FR".
    QString language() const { return QLocale::languageToCode(locale.language()); }
    QString localeName() const { return locale.name().replace('_', '-'); }

    // What the program holds for itself, in bytes; 0 on a system that does not tell.
    static qint64 privateMemory();
};
