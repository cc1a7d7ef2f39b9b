/*
 * Reads settings from text files into one map and looks them up by name. The constructor loads the
 * bundled file; a later `load` or `set` writes into the same map, so the last value given for a
 * name wins. A `Setting` holds a name and looks up its value at each use, so it sees such changes.
 */
#include "logic/Settings.h"

#include "platform/Assets.h"
#include "platform/Log.h"
#include "platform/World.h"

#include <QFile>
#include <QRegularExpression>

Settings &Settings::instance() {
    return World::current().get<Settings>();
}

Settings::Settings() {
    load(assetPath("settings.conf"));
}

void Settings::load(const QString &path) {
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly | QIODevice::Text)) {
        Log().error("The settings can't be read", path + " - " + file.errorString());
        return;
    }
    // The value starts after the first `=` and may be empty: `A_B = x=y` gives `A_B` and `x=y`.
    static const QRegularExpression assignment("^([A-Z][A-Z0-9_]*)\\s*=\\s*(.*)$");
    int number = 0;
    for (const QByteArray &bytes : file.readAll().split('\n')) {
        const QString line = QString::fromUtf8(bytes).trimmed();
        ++number;
        if (line.isEmpty() || line.startsWith('#'))
            continue;
        if (const auto match = assignment.match(line); match.hasMatch())
            set(match.captured(1), match.captured(2));
        else
            Log().error("A setting is not of the form NAME=value", path + ", line " + QString::number(number));
    }
}

void Settings::set(const QString &name, const QString &value) {
    _values[name] = value;
}

QString Settings::value(const QString &name) const {
    const auto found = _values.find(name);
    if (found == _values.end())
        Log().error("There is no such setting", name);
    return found == _values.end() ? QString() : found->second;
}

QString Setting::value() const {
    QString value = Settings::instance().value(_name);
    // An empty address stays empty and does not become a lone `/`.
    if (_end == AsWritten || value.isEmpty())
        return value;
    while (value.endsWith('/'))
        value.chop(1);
    return _end == WithSlash ? value + '/' : value;
}
