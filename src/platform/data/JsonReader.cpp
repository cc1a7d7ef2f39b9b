#include "platform/data/JsonReader.h"

#include <QJsonArray>

std::vector<JsonReader> JsonReader::objects(const QString &key) const {
    std::vector<JsonReader> objects;
    for (const QJsonValue &element : value(key).toArray())
        if (element.isObject())
            objects.emplace_back(element);
    return objects;
}

QStringList JsonReader::texts(const QString &key) const {
    QStringList texts;
    for (const QJsonValue &element : value(key).toArray())
        texts << loose::text(element);
    return texts;
}
