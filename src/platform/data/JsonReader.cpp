#include "platform/data/JsonReader.h"

#include <QJsonArray>

std::vector<JsonReader> JsonReader::objects(const QString &key) const {
    std::vector<JsonReader> objects;
    const QJsonArray list = value(key).toArray(); // one that may change would be copied
    for (const QJsonValue &element : list)
        if (element.isObject())
            objects.emplace_back(element);
    return objects;
}

QStringList JsonReader::texts(const QString &key) const {
    QStringList texts;
    const QJsonArray list = value(key).toArray(); // one that may change would be copied
    for (const QJsonValue &element : list)
        texts << loose::text(element);
    return texts;
}
