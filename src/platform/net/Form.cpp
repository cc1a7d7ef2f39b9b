/*
 * Writes request fields as a URL-encoded or a multipart body, both from the same list of texts,
 * and encodes single values for addresses.
 */
#include "platform/net/Form.h"

#include "platform/data/Json.h"
#include "platform/net/HttpRequest.h"

namespace {

// Name and text of each field that is sent.
std::vector<std::pair<QString, QString>> textFields(const QJsonObject &fields) {
    std::vector<std::pair<QString, QString>> texts;
    // An empty text is still sent, unlike null.
    for (auto field = fields.begin(); field != fields.end(); ++field)
        if (!field->isNull() && !field->isUndefined())
            texts.emplace_back(field.key(), field->isString() ? field->toString() : jsonText(*field));
    return texts;
}

QByteArray quoted(const QString &name) {
    // A quotation mark or line break would end the name early, so a"b is sent as "a%22b".
    return '"' + name.toUtf8().replace('"', "%22").replace('\r', "%0D").replace('\n', "%0A") + '"';
}

} // namespace

QString encodeComponent(const QString &text) {
    // Percent-encoded text is pure ASCII, so Latin-1 loses nothing.
    return QString::fromLatin1(QUrl::toPercentEncoding(text, "!*'()"));
}

QByteArray formEncoded(const QJsonObject &fields) {
    // A field a with the text 1&2 gives a=1%262, so only separators between pairs stay a bare "&".
    QByteArrayList pairs;
    for (const auto &[name, text] : textFields(fields))
        pairs << QUrl::toPercentEncoding(name) + '=' + QUrl::toPercentEncoding(text);
    return pairs.join('&');
}

QByteArray multipartForm(const QJsonObject &fields, const HttpFile &file, const QByteArray &boundary) {
    // Opens each part. The empty line after the headers starts the content, and the bytes of the
    // file go in unchanged.
    const QByteArray begin = "--" + boundary + "\r\nContent-Disposition: form-data; name=";
    QByteArray form;
    for (const auto &[name, text] : textFields(fields))
        form += begin + quoted(name) + "\r\n\r\n" + text.toUtf8() + "\r\n";
    form += begin + quoted(file.field) + "; filename=" + quoted(file.name) + "\r\nContent-Type: " + file.type +
            "\r\n\r\n" + file.bytes + "\r\n";
    // The two dashes behind the boundary mark the end of the whole form.
    return form + "--" + boundary + "--\r\n";
}
