/*
 * Reads a drawing at its first use and keeps its ClipData, from which clips are then built.
 * Reading asks data() again for each drawing inside, so one call loads a whole tree. A file that
 * fails is logged and kept as empty data, so it is neither read nor logged again.
 */
#include "platform/clips/ClipLibrary.h"

#include "platform/Assets.h"
#include "platform/clips/ClipReader.h"
#include "platform/clips/SimpleButton.h"
#include "platform/clips/svg/Unreadable.h"
#include "platform/Log.h"

#include <QFile>

ClipLibrary::ClipLibrary()
    : ClipLibrary(assetPath("clips"), {}) {}

ClipLibrary::ClipLibrary(QString folder, Classes classes)
    : _folder(std::move(folder))
    , _classes(std::move(classes)) {
    // Has to be there, since classNamed() falls back on it for names that it does not know.
    _classes[""] = [] { return std::make_shared<Clip>(); };
    _classes["SimpleButton"] = [] { return std::make_shared<SimpleButton>(); };
}

std::shared_ptr<Clip> ClipLibrary::make(const QByteArray &name) {
    return ClipBuilder::make(data(name));
}

std::shared_ptr<const ClipData> ClipLibrary::data(const QByteArray &name) {
    if (const auto known = _clips.find(name); known != _clips.end())
        return known->second;
    // If a contains b and b contains a, the second request for a throws while b is read. The call
    // for b catches it, so b becomes empty and a is read to its end.
    if (!_beingRead.insert(name).second)
        throw Unreadable{"it contains itself by way of " + QString::fromUtf8(name) + ".svg"};
    auto data = std::make_shared<ClipData>();
    try {
        *data = read(name);
    } catch (const Unreadable &error) {
        Log("Clips").error(QString::fromUtf8(name) + ".svg cannot be read", error.reason);
    }
    _beingRead.erase(name);
    // Set only after reading, because the assignment above replaces the whole ClipData.
    data->name = name;
    data->newClip = classNamed(data->className);
    return _clips[name] = data;
}

ClipData ClipLibrary::read(const QByteArray &name) {
    return ClipReader(bytes(QString::fromUtf8(name) + ".svg"), {[this](const QByteArray &other) { return data(other); },
                                                                [this](const QString &link) { return picture(link); }})
        .read();
}

std::function<std::shared_ptr<Clip>()> ClipLibrary::classNamed(const QByteArray &className) const {
    const auto found = _classes.find(className);
    return found == _classes.end() ? _classes.at("") : found->second;
}

QByteArray ClipLibrary::bytes(const QString &file) const {
    QFile opened(_folder + '/' + file);
    if (!opened.open(QIODevice::ReadOnly))
        throw Unreadable{opened.errorString()};
    return opened.readAll();
}

QImage ClipLibrary::picture(const QString &link) const {
    // A data link carries the picture itself, as base64 after the first comma; any other names a
    // file in the folder.
    const QImage image = QImage::fromData(
        link.startsWith("data:") ? QByteArray::fromBase64(link.section(',', 1).toLatin1()) : bytes(link));
    if (image.isNull())
        throw Unreadable{"no picture: \"" + link.left(40) + '"'};
    return image;
}
