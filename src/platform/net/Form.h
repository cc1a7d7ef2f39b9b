#pragma once
#include <QByteArray>
#include <QJsonObject>

struct HttpFile;

// One value within an address, such as the subject of a mail link: a blank is "%20", and "!*'()" stay as they are.
QString encodeComponent(const QString &text);

// The fields of a request as both back ends read them: texts as they are, null left out, all else as JSON text.
// Nothing but letters, digits and "-._~" goes unencoded.
QByteArray formEncoded(const QJsonObject &fields);

// The same fields and a file as parts between lines that hold the boundary, which none of them may contain.
QByteArray multipartForm(const QJsonObject &fields, const HttpFile &file, const QByteArray &boundary);
