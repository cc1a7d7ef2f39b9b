/*
 * Encodes a `QVariant` as AMF3 bytes. `write` runs one `Writer`, whose `value` chooses by type,
 * puts down the marker byte and appends the content to `bytes`; lists and objects call `value`
 * again for what they hold. The order of these appends is the format itself, and must match what
 * the reader in Amf3Reader.cpp takes in turn.
 */
#include "platform/files/Amf3.h"

#include <cmath>
#include <QDateTime>
#include <QJsonValue>
#include <QtEndian>

namespace amf3 {
namespace {

// Writes everything in place: readers know references to what came before, but nothing asks for them.
class Writer {
public:
    void value(const QVariant &value);

    QByteArray bytes;

private:
    void kind(Kind kind) { bytes += char(kind); }
    void packed(quint32 number);
    // The low bit says that the content stands here and is no reference: a size of 5 becomes 11.
    void length(qsizetype length) { packed(quint32(length) << 1 | 1); }
    void number(double number);
    void real(double number);
    void text(const QString &text);
    void list(const QVariantList &values);
    void object(const QVariantMap &members);
};

void Writer::value(const QVariant &value) {
    switch (value.typeId()) {
    case QMetaType::Bool:
        return kind(value.toBool() ? Kind::True : Kind::False);
    case QMetaType::Int:
    case QMetaType::UInt:
    case QMetaType::LongLong:
    case QMetaType::ULongLong:
    case QMetaType::Double:
        return number(value.toDouble());
    case QMetaType::QString:
        kind(Kind::Text);
        return text(value.toString());
    case QMetaType::QDateTime:
        kind(Kind::Date);
        length(0);
        return real(double(value.toDateTime().toMSecsSinceEpoch()));
    case QMetaType::QByteArray:
        kind(Kind::Bytes);
        length(value.toByteArray().size());
        bytes += value.toByteArray();
        return;
    case QMetaType::QVariantList:
    case QMetaType::QStringList:
        return list(value.toList());
    case QMetaType::QVariantMap:
        return object(value.toMap());
    case QMetaType::QJsonValue:
    case QMetaType::QJsonArray:
    case QMetaType::QJsonObject:
        // `this->` is needed because the parameter hides the method.
        return this->value(value.toJsonValue().toVariant());
    default:
        // Stops a debug build at a type without a case; a release build writes it as null.
        Q_ASSERT_X(value.isNull(), "amf3::write", value.typeName());
        return kind(Kind::Null);
    }
}

// Seven bits a byte, the highest first; a fourth byte holds eight.
void Writer::packed(quint32 number) {
    // The fourth byte has no flag bit, so the shifts differ from those below. 300 needs two bytes:
    // 300 >> 7 is 2, giving 0x82, then 300 & 0x7F gives 0x2C.
    if (number >= 1 << 21) {
        bytes += char(number >> 22 | 0x80);
        bytes += char(number >> 15 | 0x80);
        bytes += char(number >> 8 | 0x80);
        bytes += char(number);
        return;
    }
    if (number >= 1 << 14)
        bytes += char(number >> 14 | 0x80);
    if (number >= 1 << 7)
        bytes += char(number >> 7 | 0x80);
    bytes += char(number & 0x7F);
}

void Writer::number(double number) {
    constexpr int LIMIT = 1 << 28;
    // NaN and infinities fail these comparisons and go out as `Real`. A double of 3.0 goes out as
    // `Whole` and is read back as an int.
    if (number >= -LIMIT && number < LIMIT && number == std::trunc(number)) {
        kind(Kind::Whole);
        return packed(quint32(int(number)) & 0x1FFFFFFF);
    }
    kind(Kind::Real);
    real(number);
}

void Writer::real(double number) {
    const auto reversed = qToBigEndian(number);
    bytes.append(reinterpret_cast<const char *>(&reversed), sizeof reversed);
}

void Writer::text(const QString &text) {
    const QByteArray encoded = text.toUtf8();
    length(encoded.size());
    bytes += encoded;
}

void Writer::list(const QVariantList &values) {
    kind(Kind::List);
    length(values.size());
    text({}); // no named members
    for (const QVariant &each : values)
        value(each);
}

void Writer::object(const QVariantMap &members) {
    kind(Kind::Object);
    // Bits from the lowest: 1 written in place, 1 class described here, 0 no format of its own, 1
    // further members follow; the rest counts fixed names, here 0.
    packed(0x0B); // of no class, its members follow
    text({});
    for (auto member = members.begin(); member != members.end(); ++member) {
        if (member.key().isEmpty())
            continue; // would end the object
        text(member.key());
        value(member.value());
    }
    text({});
}

} // namespace

QByteArray write(const QVariant &value) {
    Writer writer;
    writer.value(value);
    return writer.bytes;
}

} // namespace amf3
