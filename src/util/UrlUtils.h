#pragma once
#include <QJsonObject>

namespace UrlUtils {

// The fields of a text such as "request=12&to[0]=5&to[1]=7", as an invitation tells whom it went to. Those with a
// number in brackets become a list.
QJsonObject paramStringToObject(const QString &text);

} // namespace UrlUtils
