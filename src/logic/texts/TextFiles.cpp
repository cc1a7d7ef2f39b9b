/*
 * Reads the XML files of a folder into one hash, entry by entry. A file that can't be opened is
 * logged and skipped, and the others still count.
 */
#include "logic/texts/TextFiles.h"

#include "logic/Logger.h"

#include <QDir>
#include <QXmlStreamReader>

namespace {

void readEntry(QXmlStreamReader &xml, Texts &texts) {
    QString key, translation;
    while (xml.readNextStartElement()) {
        if (xml.name() == u"key")
            key = xml.readElementText().trimmed();
        else if (xml.name() == u"translation")
            translation = xml.readElementText().trimmed();
        else
            xml.skipCurrentElement();
    }
    // An entry broken off by a parse error is dropped, so half a text does not replace a whole one
    // read before.
    if (!xml.hasError())
        texts[key] = translation;
}

} // namespace

Texts readTextFiles(const QString &folder) {
    Texts texts;
    for (const QFileInfo &info : QDir(folder).entryInfoList({"*.xml"}, QDir::Files, QDir::Name)) {
        QFile file(info.filePath());
        if (!file.open(QIODevice::ReadOnly)) {
            Logger::error("Texts can't be read", info.filePath() + ": " + file.errorString());
            continue;
        }
        QXmlStreamReader xml(&file);
        // Steps into the root element, whatever its name. The loop then takes each child as an
        // entry, until the root ends or an error stops the reader.
        xml.readNextStartElement();
        while (xml.readNextStartElement())
            readEntry(xml, texts);
        if (xml.hasError())
            Logger::error("Texts cut short",
                          info.filePath() + ", line " + QString::number(xml.lineNumber()) + ": " + xml.errorString());
    }
    return texts;
}
