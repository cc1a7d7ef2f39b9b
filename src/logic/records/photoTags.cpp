/*
 * Writes a compact JSON array with one tag_uid object for each id that is not empty, in the order
 * given.
 */
#include "logic/records/photoTags.h"

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

QString photoTags(const QStringList &facebookIds) {
    QJsonArray tags;
    for (const QString &id : facebookIds)
        if (!id.isEmpty())
            tags << QJsonObject{{"tag_uid", id}};
    return tags.isEmpty() ? "" : QJsonDocument(tags).toJson(QJsonDocument::Compact);
}
