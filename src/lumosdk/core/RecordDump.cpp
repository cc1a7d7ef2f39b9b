/*
 * Turns records into other forms by walking the field tables of their classes: a JSON object, an
 * indented text, an XML list of fields, or the fields of another record. Records may hold each
 * other in circles, so each recursive walk remembers where it has been. The JSON and text walks
 * take that list by value, which makes it the path down to the current record; copying shares one
 * set over its whole run. The functions of ReflectUtils at the end start these walks with nothing
 * remembered.
 */
#include "lumosdk/core/ReflectUtils.h"

#include "platform/data/Json.h"

#include <QJsonArray>
#include <QXmlStreamReader>
#include <set>

namespace {

using Holders = std::vector<const LumoModel *>; // from the outermost one on

// For the two record kinds the name comes from the class that the field is declared to hold, so
// held must be set there. Free data ends up as Object.
QString typeOf(const RecordField &field) {
    switch (field.kind) {
    case RecordField::Flag:
        return "Boolean";
    case RecordField::Number:
        return "Number";
    case RecordField::Text:
        return "String";
    case RecordField::Texts:
        return "Vector.<String>";
    case RecordField::Record:
        return field.held->name;
    case RecordField::Records:
        return "Vector.<" + field.held->name + '>';
    default:
        return "Object";
    }
}

QJsonValue dynamic(const LumoModel *record, Holders holders) {
    // A holder met again becomes its id alone, and a missing record becomes JSON null. If A holds
    // B and B holds A, the result for A has an object for B, in which A is just a text.
    if (!record || std::ranges::count(holders, record))
        return record ? record->id() : QJsonValue();
    // The list is this call's own copy, so a record held by two siblings is written out in full
    // under both.
    holders.push_back(record);
    QJsonObject fields;
    for (const RecordField *field : record->recordClass().allFields()) {
        const QVariant value = field->read(*record);
        if (field->kind == RecordField::Record) {
            fields[field->name] = dynamic(value.value<LumoModel *>(), holders);
        } else if (field->kind == RecordField::Records) {
            QJsonArray list;
            for (const LumoModel *held : value.value<LumoModels>())
                list.append(dynamic(held, holders));
            fields[field->name] = list;
        } else {
            fields[field->name] = QJsonValue::fromVariant(value);
        }
    }
    return fields;
}

// Depth 1, the name a and the type Number give four spaces and "a (Number) : ". List entries have
// no name and begin with the type.
QString beginning(const QString &name, const QString &type, int depth) {
    return QString(4 * depth, ' ') + (name.isEmpty() ? name : name + ' ') + '(' + type + ") : ";
}

// With no lines at all, a blank line stands between the brackets.
QString block(const QStringList &lines, const QString &brackets, int depth) {
    return brackets.first(1) + '\n' + lines.join('\n') + '\n' + QString(4 * depth, ' ') + brackets.last(1);
}

QString dump(const LumoModel &record, const QString &name, int depth, Holders holders);

QString dumpField(const RecordField &field, const LumoModel &record, int depth, const Holders &holders) {
    const QVariant value = field.read(record);
    const QString start = beginning(field.name, typeOf(field), depth);
    QStringList lines;
    switch (field.kind) {
    case RecordField::Record: {
        // Stays at this depth, because dump writes the beginning itself, with the class the record
        // really has. The declared class shows only for null.
        const LumoModel *held = value.value<LumoModel *>();
        return held ? dump(*held, field.name, depth, holders) : start + "null";
    }
    case RecordField::Records:
        for (const LumoModel *held : value.value<LumoModels>())
            lines << dump(*held, {}, depth + 1, holders);
        return start + block(lines, "[]", depth);
    case RecordField::Texts:
        for (const QString &text : value.toStringList())
            lines << beginning({}, "String", depth + 1) + text;
        return start + block(lines, "[]", depth);
    case RecordField::FreeData:
        return start + jsonText(value.toJsonValue());
    default:
        return start + value.toString();
    }
}

QString dump(const LumoModel &record, const QString &name, int depth, Holders holders) {
    const QString start = beginning(name, record.recordClass().name, depth);
    if (std::ranges::count(holders, &record))
        return start + record.id();
    // Added after the check above, or the record would find itself and end as a mere id.
    holders.push_back(&record);
    QStringList lines;
    for (const RecordField *field : record.recordClass().allFields())
        lines << dumpField(*field, record, depth + 1, holders);
    return start + block(lines, "{}", depth);
}

void copy(LumoModel &to, const LumoModel &from, std::set<const LumoModel *> &copied) {
    // Marked before its fields are visited, so a circle in the source comes back here and stops.
    if (!copied.insert(&from).second)
        return;
    for (const RecordField *field : from.recordClass().allFields()) {
        const RecordField *target = to.recordClass().fieldOf(field->name);
        // An equal name is not enough. Kind and held class must agree too, or write would get a
        // value made for another type of field.
        if (!target || target->kind != field->kind || target->held != field->held)
            continue;
        const QVariant value = field->read(from);
        const auto held = [](const QVariant &variant) { return variant.value<LumoModel *>(); };
        // This is the record that the target holds already. Without one, and for the other kinds,
        // the value itself is written, so both sides then refer to the same held record. With one,
        // the source's record is copied into it; if the source holds none, the target keeps its
        // own.
        if (LumoModel *filled = field->kind == RecordField::Record ? held(target->read(to)) : nullptr; !filled)
            target->write(to, value);
        else if (held(value))
            copy(*filled, *held(value), copied);
    }
}

QJsonObject readElement(QXmlStreamReader &xml) {
    QJsonObject element;
    for (const QXmlStreamAttribute &attribute : xml.attributes())
        element[attribute.name()] = attribute.value().toString();
    // Ends at the end tag of this element, or early when the XML is broken; what was read so far
    // is returned then. Text between the tags is not taken.
    while (xml.readNextStartElement()) {
        const QString name = xml.name().toString();
        if (name == "constructor") {
            // Without this, the next turn would step into its children and list them under the
            // outer element.
            xml.skipCurrentElement();
            continue;
        }
        // Gives an empty list for a name seen for the first time, and also for an attribute of
        // that name, which the list then replaces.
        QJsonArray alike = element.value(name).toArray();
        alike.append(readElement(xml));
        element[name] = alike;
    }
    return element;
}

} // namespace

QString ReflectUtils::getTypeXMLForObject(const LumoModel &record) {
    QString text;
    QXmlStreamWriter xml(&text);
    xml.writeStartElement("type");
    xml.writeAttribute("name", record.recordClass().name);
    for (const RecordField *field : record.recordClass().allFields()) {
        // The attributes written next belong to this element, so they must come before another one
        // is begun.
        xml.writeEmptyElement("variable");
        xml.writeAttribute("name", field->name);
        xml.writeAttribute("type", typeOf(*field));
    }
    xml.writeEndElement();
    return text;
}

QJsonObject ReflectUtils::jsonFromXml(const QString &text) {
    QXmlStreamReader xml(text);
    // The name of the root element is not kept, only its attributes and children.
    return xml.readNextStartElement() ? readElement(xml) : QJsonObject();
}

QJsonObject ReflectUtils::toDynamic(const LumoModel &record) {
    // Nothing holds the outermost record yet, so it is written out in full and the result is an
    // object.
    return dynamic(&record, {}).toObject();
}

QString ReflectUtils::objString(const LumoModel &record, const QString &name, int depth) {
    return dump(record, name, depth, {});
}

void ReflectUtils::valueCopy(LumoModel &to, const LumoModel &from) {
    std::set<const LumoModel *> copied;
    copy(to, from, copied);
}
