#pragma once
#include <QJsonArray>
#include <QJsonObject>
#include <QStringList>

// Ids in a list, as the game server takes them: numbers where they are such.
inline QJsonArray numericIds(const QStringList &ids) {
    QJsonArray list;
    for (const QString &id : ids) {
        bool isNumber = false;
        const qint64 number = id.toLongLong(&isNumber);
        list << (isNumber ? QJsonValue(number) : QJsonValue(id));
    }
    return list;
}

// A text that is empty is not sent.
inline void addText(QJsonObject &parameters, const QString &name, const QString &text) {
    if (!text.isEmpty())
        parameters[name] = text;
}
