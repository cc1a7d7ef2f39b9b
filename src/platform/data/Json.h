#pragma once
#include <optional>
#include <QJsonValue>
#include <QString>

// JSON text of any value. Qt's own documents refuse a bare text, number or null.
std::optional<QJsonValue> parseJson(const QString &text, QString *error = nullptr);
QString jsonText(const QJsonValue &value);
