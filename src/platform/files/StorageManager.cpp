#include "platform/files/StorageManager.h"

#include "platform/files/Amf3.h"
#include "platform/Log.h"
#include "platform/World.h"

#include <QDir>
#include <QSaveFile>

StorageManager &StorageManager::instance() {
    return World::current().get<StorageManager>();
}

StorageManager::StorageManager()
    : _folder(World::current().dataFolder)
    , _lock(resolvePath("lock")) {
    // One that was there before may belong to others as well.
    if (!QDir(_folder).exists() && QDir().mkpath(_folder))
        QFile::setPermissions(_folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
}

bool StorageManager::claimFolder(int patience) {
    _lock.setStaleLockTime(0); // however old it is, while its program runs
    if (_lock.tryLock(patience) || _lock.error() != QLockFile::LockFailedError) // as on a full disk
        return true;
    qint64 process = 0;
    QString computer, program;
    if (_lock.getLockInfo(&process, &computer, &program) && computer == QSysInfo::machineHostName())
        return false;
    // It tells of no program here that could still end. Such a file comes with a copied folder, or from a crash.
    QFile::remove(resolvePath("lock"));
    return _lock.tryLock() || _lock.error() != QLockFile::LockFailedError;
}

void StorageManager::storeObject(const QString &key, const QVariant &object) {
    QSaveFile file(resolvePath(key));
    // With a buffer, `commit` misses that its last bytes could not be written.
    if (file.open(QIODevice::WriteOnly | QIODevice::Unbuffered) &&
        file.setPermissions(QFile::ReadOwner | QFile::WriteOwner)) {
        file.write(amf3::write(object));
        if (file.commit())
            return;
    }
    Log().error("Failed to store local data", "Not enough space to store local file for key \"" + key + '"');
}

QByteArray StorageManager::loadBytes(const QString &key) const {
    const QVariant value = loadObject(key);
    return value.typeId() == QMetaType::QByteArray ? value.toByteArray() : QByteArray();
}

QString StorageManager::loadText(const QString &key) const {
    const QVariant value = loadObject(key);
    return value.typeId() == QMetaType::QString ? value.toString() : QString();
}

QVariant StorageManager::loadObject(const QString &key) const {
    if (!exists(key))
        return {};
    QFile file(resolvePath(key));
    if (file.open(QIODevice::ReadOnly))
        if (const auto value = amf3::read(file.readAll()))
            return *value;
    Log().error("Failed to load local data", "Cannot parse local file for key \"" + key + "\" (file corrupted).");
    return {};
}

bool StorageManager::exists(const QString &key) const {
    return QFile::exists(resolvePath(key));
}

bool StorageManager::remove(const QString &key) {
    return !exists(key) || QFile::remove(resolvePath(key));
}

void StorageManager::removeFile(const QString &path) {
    QFile::remove(path);
}

QString StorageManager::resolvePath(const QString &key) const {
    return QDir(_folder).filePath(key);
}
