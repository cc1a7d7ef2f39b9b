#pragma once
#include "platform/clips/ClipBuilder.h"

#include <set>

// Makes clips by the names of their files, each read at its first use. All instances share what is drawn.
class ClipLibrary {
public:
    // The classes that drawings choose from, by the name in their c:class.
    using Classes = std::map<QByteArray, std::function<std::shared_ptr<Clip>()>>;

    ClipLibrary();
    ClipLibrary(QString folder, Classes classes);

    // Of the class that the drawing names. A file that cannot be read gives an empty clip.
    std::shared_ptr<Clip> make(const QByteArray &name);
    // Of this class.
    template <class T> std::shared_ptr<T> make(const QByteArray &name) {
        auto clip = std::make_shared<T>();
        ClipBuilder::fill(*clip, data(name));
        return clip;
    }

    // What all instances of a clip have in common.
    std::shared_ptr<const ClipData> data(const QByteArray &name);

private:
    ClipData read(const QByteArray &name);
    std::function<std::shared_ptr<Clip>()> classNamed(const QByteArray &className) const;
    QByteArray bytes(const QString &file) const;
    QImage picture(const QString &link) const;

    const QString _folder;
    Classes _classes;
    std::map<QByteArray, std::shared_ptr<const ClipData>> _clips;
    std::set<QByteArray> _beingRead;
};
