/*
 * Decodes one AMF3 value from bytes by recursive descent. `read` makes a `Reader` and asks it for
 * one `value`, which reads the marker and hands texts and containers on; lists and objects come
 * back to `value` for what they hold. Three tables are shared among these methods: texts,
 * containers and class members read before can be referred to by number, so entries must be added
 * in the order the format counts them. Wrong input throws `Damaged` at whatever depth, and `read`
 * turns that into nothing.
 */
#include "platform/data/Loose.h"
#include "platform/files/Amf3.h"

#include <QDateTime>
#include <QtEndian>
#include <vector>

namespace amf3 {
namespace {

struct Damaged {};

class Reader {
public:
    explicit Reader(const QByteArray &bytes)
        : _bytes(bytes) {}

    QVariant value();
    bool isAtEnd() const { return _place == _bytes.size(); }

private:
    // What came before can be referred to instead of being written again.
    template <class T> struct Known {
        T value;
        // A size below zero makes `refer` reject a container that refers to itself, directly or
        // from deeper down.
        qsizetype size = -1; // while it is not whole
    };
    // The names that objects of one class share.
    struct Members {
        QStringList names;
        bool areAll;
    };

    template <class T> const T &refer(const std::vector<Known<T>> &known, quint32 number);
    void grow(qsizetype size);

    QByteArrayView take(qsizetype size);
    quint8 byte() { return quint8(take(1).front()); }
    quint32 packed();
    double real() { return qFromBigEndian<double>(take(sizeof(double)).data()); }
    QString text();
    QVariant container(Kind kind);
    QVariant content(Kind kind, quint32 header);
    QVariantList list(quint32 count);
    QVariantMap object(quint32 header);
    Members members(quint32 header);

    const QByteArray _bytes;
    qsizetype _place = 0, _size = 0;
    int _depth = 0;
    std::vector<Known<QString>> _texts;
    std::vector<Known<QVariant>> _containers;
    std::vector<Known<Members>> _members;
};

QVariant Reader::value() {
    grow(1);
    switch (const Kind kind{byte()}) {
    case Kind::Undefined:
    case Kind::Null:
        return {};
    case Kind::False:
        return false;
    case Kind::True:
        return true;
    case Kind::Whole:
        // Shifting up by 3 puts bit 28 in the sign place: 0x1FFFFFFF becomes 0xFFFFFFF8, which is
        // -8, and -8 >> 3 is -1.
        return int(packed() << 3) >> 3; // with the sign of its 29 bits
    case Kind::Real:
        return real();
    case Kind::Text:
        return text();
    default:
        return container(kind);
    }
}

template <class T> const T &Reader::refer(const std::vector<Known<T>> &known, quint32 number) {
    if (number >= known.size() || known[number].size < 0)
        throw Damaged();
    // Charges the whole size again: a list of three nulls has size 3, so each reference to it
    // costs 4 with the one that `value` counts.
    grow(known[number].size);
    return known[number].value;
}

// A few references to references could stand for gigabytes, so the size counts as if all were written out.
void Reader::grow(qsizetype size) {
    constexpr qsizetype LIMIT = 1 << 26;
    _size += size;
    if (_size > LIMIT)
        throw Damaged();
}

QByteArrayView Reader::take(qsizetype size) {
    if (size > _bytes.size() - _place)
        throw Damaged();
    return QByteArrayView(_bytes).sliced(std::exchange(_place, _place + size), size);
}

// Up to three bytes give seven bits each while their top bit is set, and a fourth gives all eight,
// 29 in all. 0x82 0x2C gives 2 << 7 | 44 = 300.
quint32 Reader::packed() {
    quint32 number = 0;
    for (int i = 0; i < 3; ++i) {
        const quint8 next = byte();
        number = number << 7 | (next & 0x7F);
        if (next < 0x80)
            return number;
    }
    return number << 8 | byte();
}

QString Reader::text() {
    const quint32 header = packed();
    if (!(header & 1))
        return refer(_texts, header >> 1);
    const qsizetype size = header >> 1;
    grow(size);
    const QString text = QString::fromUtf8(take(size));
    // Empty texts get no number; counting them would shift the later references.
    if (size > 0)
        _texts.push_back({text, size});
    return text;
}

QVariant Reader::container(Kind kind) {
    constexpr int DEEPEST = 1024; // as for JSON
    const quint32 header = packed();
    if (!(header & 1))
        return refer(_containers, header >> 1);
    if (_depth == DEEPEST)
        throw Damaged();
    // Takes its number before its content is read, as containers inside take the next ones. An
    // index, because their entries can move the vector's memory.
    const size_t number = _containers.size();
    const qsizetype sizeBefore = _size;
    _containers.emplace_back();
    ++_depth;
    const QVariant value = content(kind, header >> 1);
    --_depth;
    _containers[number] = {value, _size - sizeBefore};
    return value;
}

QVariant Reader::content(Kind kind, quint32 header) {
    switch (kind) {
    case Kind::Date:
        return QDateTime::fromMSecsSinceEpoch(loose::int64(real()));
    case Kind::Bytes:
        grow(header);
        return take(header).toByteArray();
    case Kind::List:
        if (!text().isEmpty())
            throw Damaged(); // it has named members, too
        return list(header);
    case Kind::TextList:
        byte(); // whether it may grow
        text(); // what its members are
        return list(header);
    case Kind::Object:
        return object(header);
    default:
        throw Damaged();
    }
}

QVariantList Reader::list(quint32 count) {
    QVariantList values;
    // The count may claim far more than the bytes hold, so nothing is reserved for it: a value
    // takes at least one byte, and `take` throws at the end.
    for (quint32 i = 0; i < count; ++i)
        values << value();
    return values;
}

QVariantMap Reader::object(quint32 header) {
    // A copy, since objects among the values can add to `_members` and move it.
    const Members known = header & 1 ? members(header >> 1) : refer(_members, header >> 1);
    QVariantMap object;
    for (const QString &name : known.names)
        object[name] = value();
    if (!known.areAll)
        for (QString name = text(); !name.isEmpty(); name = text())
            object[name] = value();
    return object;
}

Reader::Members Reader::members(quint32 header) {
    if (header & 1)
        throw Damaged(); // of a class with a format of its own
    const qsizetype sizeBefore = _size;
    // With bit 1 set, more names and values follow the fixed ones until an empty name ends them.
    Members members{{}, !(header & 2)};
    text(); // the name of the class
    for (quint32 i = 0; i < header >> 2; ++i)
        members.names << text();
    _members.push_back({members, _size - sizeBefore});
    return members;
}

} // namespace

std::optional<QVariant> read(const QByteArray &bytes) {
    try {
        Reader reader(bytes);
        const QVariant value = reader.value();
        if (reader.isAtEnd())
            return value;
    } catch (const Damaged &) {
    }
    return std::nullopt;
}

} // namespace amf3
