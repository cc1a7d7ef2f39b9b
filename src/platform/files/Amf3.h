#pragma once
#include <optional>
#include <QVariant>

// The format of the keyed files, Action Message Format 3: null, flags, numbers, texts, dates, byte arrays, lists,
// and objects with named members. JSON values are written as what they hold.
namespace amf3 {

QByteArray write(const QVariant &value);

// Nothing when the bytes are anything but one whole value. Objects come as QVariantMap, lists as QVariantList;
// `QVariant::toJsonObject` makes JSON of them.
std::optional<QVariant> read(const QByteArray &bytes);

// Marks what kind of value follows.
enum class Kind : quint8 {
    Undefined = 0x00,
    Null = 0x01,
    False = 0x02,
    True = 0x03,
    Whole = 0x04,
    Real = 0x05,
    Text = 0x06,
    Date = 0x08,
    List = 0x09,
    Object = 0x0A,
    Bytes = 0x0C,
    TextList = 0x10, // only read
};

} // namespace amf3
