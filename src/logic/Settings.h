#pragma once
#include <map>
#include <QString>

// The addresses, ids and keys of the program. `assets/settings.conf` lists them all, a line `NAME=value` each;
// a file of the player's own may replace some of them.
class Settings {
public:
    static Settings &instance();

    Settings();
    // A line that can't be read is named in the log, and its value stays as it was.
    void load(const QString &path);
    void set(const QString &name, const QString &value);

    QString value(const QString &name) const;

private:
    std::map<QString, QString> _values;
};

// One of them, under the name that it has in the file.
class Setting {
public:
    // How an address ends behind which paths are put. The file may have it either way.
    enum End { AsWritten, WithSlash, WithoutSlash };

    explicit constexpr Setting(const char *name, End end = AsWritten)
        : _name(name)
        , _end(end) {}
    QString value() const;
    operator QString() const { return value(); }

private:
    const char *_name;
    End _end;
};
