/*
 * Both directions go through an array of one value: parsing puts brackets around the text, and
 * writing cuts them off again.
 */
#include "platform/data/Json.h"

#include <QJsonArray>
#include <QJsonDocument>

std::optional<QJsonValue> parseJson(const QString &text, QString *error) {
    QJsonParseError problem;
    const QJsonArray values = QJsonDocument::fromJson('[' + text.toUtf8() + ']', &problem).array();
    // Blank text and "1, 2" parse without an error inside the brackets, so the count has to be
    // checked too.
    if (values.size() == 1)
        return values.first();
    if (error)
        *error = problem.error ? problem.errorString() : "not one value";
    return std::nullopt;
}

QString jsonText(const QJsonValue &value) {
    const QByteArray list = QJsonDocument(QJsonArray{value}).toJson(QJsonDocument::Compact);
    return QString::fromUtf8(list.mid(1, list.size() - 2));
}
