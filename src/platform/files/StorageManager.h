#pragma once
#include <QLockFile>
#include <QVariant>

// Keeps one value a key, each in a file of that name. Only the owner may read the files: some hold tokens.
class StorageManager {
public:
    static StorageManager &instance();

    // Keeps other runs of the program out until this one ends, since each would overwrite what the other one knows.
    // False when there is another one, and does not end within so many milliseconds.
    [[nodiscard]] bool claimFolder(int patience = 0);

    // A value that can't be stored is named in the log, and the one before stays.
    void storeBytes(const QString &key, const QByteArray &bytes) { storeObject(key, bytes); }
    void storeText(const QString &key, const QString &text) { storeObject(key, text); }
    void storeObject(const QString &key, const QVariant &object);

    // Null when there is none, when it is of another kind, or when its file is damaged, which the log tells.
    QByteArray loadBytes(const QString &key) const;
    QString loadText(const QString &key) const;
    // Of any kind. `JsonReader(storage.loadObject(key).toJsonObject())` reads a record.
    QVariant loadObject(const QString &key) const;

    bool exists(const QString &key) const;
    // False when the file is still there.
    [[nodiscard]] bool remove(const QString &key);
    // Any file, by its full path, if it can be.
    void removeFile(const QString &path);
    QString resolvePath(const QString &key) const;

private:
    friend class World;
    StorageManager();

    const QString _folder;
    QLockFile _lock;
};
