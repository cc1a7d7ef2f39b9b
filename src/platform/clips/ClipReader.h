#pragma once
#include "platform/clips/ClipData.h"
#include "platform/clips/svg/Gradients.h"
#include "platform/clips/svg/Style.h"

// Reads the drawing of a clip: plain SVG with attributes of our own, which README.md beside this file lists.
class ClipReader {
public:
    // What other files are asked for.
    struct Files {
        std::function<std::shared_ptr<const ClipData>(const QByteArray &name)> clip;
        std::function<QImage(const QString &link)> picture;
    };

    ClipReader(const QByteArray &svg, Files files)
        : _xml(svg)
        , _files(std::move(files)) {}

    // Throws Unreadable at the first thing that makes no sense.
    ClipData read();

private:
    // What an element takes over from those around it. Elements that are no node of their own hand on their place.
    struct Surroundings {
        Style style;
        QTransform transform;
        int depth = 0;
    };

    void readHead(const QXmlStreamAttributes &attributes);
    ClipPart::Parts readParts(const Surroundings &around);
    void readInto(ClipPart::Parts &parts, const Surroundings &around);
    void readDefinitions();
    void readElement(ClipPart::Parts &parts, const Surroundings &around);
    bool drawInto(ClipPart::Parts &parts, const QPainterPath &path, const Surroundings &own);
    void readImage(ClipPart &part, const QXmlStreamAttributes &attributes, const QTransform &transform);
    void add(ClipPart::Parts &parts, ClipPart part);

    QXmlStreamReader _xml;
    const Files _files;
    Gradients _gradients;
    ClipData _data;
};
