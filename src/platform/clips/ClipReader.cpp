/*
 * Reads an SVG, with extra attributes for frames, labels, stops, scripts and names, into a
 * ClipData. The root gives the head first, then the elements in it become parts, each combining
 * its style and transform with those around it. What needs no node of its own is merged: plain
 * shapes into a shared Drawing, plain groups into the list around them. Pictures and other
 * drawings are fetched through the functions in _files. What breaks a rule is thrown as
 * Unreadable, and read() passes it on with the line number.
 */
#include "platform/clips/ClipReader.h"

#include "platform/clips/ClipTextReader.h"
#include "platform/clips/namespaces.h"
#include "platform/clips/svg/drawStyled.h"
#include "platform/clips/svg/NumberScanner.h"
#include "platform/clips/svg/ShapePath.h"
#include "platform/clips/svg/Transform.h"
#include "platform/clips/svg/Unreadable.h"

#include <cmath>
#include <QFileInfo>

namespace {

// Drawings by hand stay far below; a damaged or circular one must not eat all memory.
constexpr int MOST_NESTED = 64, MOST_NODES = 20000, MOST_FRAMES = 10000;

void place(ClipPart &part, const QTransform &t) {
    part.x = t.dx();
    part.y = t.dy();
    if (t.m12() == 0 && t.m21() == 0) {
        part.scaleX = t.m11();
        part.scaleY = t.m22();
        return;
    }
    // A turn by 90 degrees at scale 2 has m12 = 2 and m21 = -2: hypot gives 2, the determinant 4
    // divided by 2 gives 2, and atan2 gives 90. Mirroring makes the determinant negative and so
    // ends up in scaleY.
    part.scaleX = std::hypot(t.m11(), t.m12());
    part.scaleY = part.scaleX > 0 ? t.determinant() / part.scaleX : 0;
    part.rotation = qRadiansToDegrees(std::atan2(t.m12(), t.m11()));
    // The sum is 0 when both axes stay at right angles, the only case that two scales and a
    // rotation can express.
    if (qAbs(t.m11() * t.m21() + t.m12() * t.m22()) > 1e-6)
        throw Unreadable{"what is a node of its own cannot be skewed"};
}

// Whether it is told apart from what lies around it, and not only drawn.
bool standsAlone(const ClipPart &part) {
    return !part.name.isEmpty() || !part.frames.all() || !part.keys.isEmpty() || !part.window.isEmpty() ||
           !part.visible;
}

// The mask of a part lies beside it and is not drawn itself.
void hideWindows(ClipPart::Parts &parts) {
    for (const ClipPart &part : parts) {
        if (part.window.isEmpty())
            continue;
        // Looked for in one list only. A plain group has no list of its own, so its parts count as
        // lying beside those around it.
        const auto window =
            std::find_if(parts.begin(), parts.end(), [&](const ClipPart &other) { return other.name == part.window; });
        if (window == parts.end())
            throw Unreadable{"nothing beside it has the name of the window \"" + part.window + '"'};
        window->visible = false;
    }
}

} // namespace

ClipData ClipReader::read() {
    try {
        if (!_xml.readNextStartElement() || _xml.name() != u"svg" || _xml.namespaceUri() != SVG)
            throw Unreadable{"no SVG"};
        readHead(_xml.attributes());
        _data.parts = readParts({Style().within(_xml.attributes()), {}, 0});
        if (_xml.hasError())
            throw Unreadable{_xml.errorString()};
        return std::move(_data);
    } catch (const Unreadable &error) {
        throw Unreadable{QString("line %1: %2").arg(_xml.lineNumber()).arg(error.reason)};
    }
}

void ClipReader::readHead(const QXmlStreamAttributes &attributes) {
    const auto box = readNumbers(attributes.value("viewBox"));
    _data.box = box.size() == 4 ? QRectF(box[0], box[1], box[2], box[3])
                                : QRectF(0, 0, readLength(attributes, "width"), readLength(attributes, "height"));
    const auto frame = [](QStringView text) { return std::clamp(int(readLength(text)), 1, MOST_FRAMES); };
    // Comes before the labels, which are held to this number: of 10 frames, "loop 12" means frame
    // 10.
    if (const QStringView frames = attributes.value(CLIP, "frames"); !frames.isEmpty())
        _data.frames = frame(frames);
    for (const QStringView item : attributes.value(CLIP, "labels").split(u';')) {
        const QString label = item.toString().simplified();
        if (!label.isEmpty())
            _data.labels[label.section(' ', 0, 0).toUtf8()] = std::min(frame(label.section(' ', 1)), _data.frames);
    }
    for (const double stop : readNumbers(attributes.value(CLIP, "stops")))
        _data.stops.insert(int(stop));
    _data.script = readClipScript(attributes.value(CLIP, "script"));
    _data.className = attributes.value(CLIP, "class").toUtf8();
}

ClipPart::Parts ClipReader::readParts(const Surroundings &around) {
    ClipPart::Parts parts;
    readInto(parts, around);
    hideWindows(parts);
    return parts;
}

void ClipReader::readInto(ClipPart::Parts &parts, const Surroundings &around) {
    if (around.depth > MOST_NESTED)
        throw Unreadable{"elements are nested too deeply"};
    // Stops at the end of the element around it, so each branch below has to consume its element
    // whole; otherwise the children would be read as if they lay beside it.
    while (_xml.readNextStartElement()) {
        const QStringView element = _xml.name();
        if (element == u"defs")
            readDefinitions();
        else if (Gradients::isGradient(element))
            _gradients.read(_xml);
        else if (_xml.namespaceUri() != SVG || element == u"title" || element == u"desc" || element == u"metadata")
            _xml.skipCurrentElement();
        else
            readElement(parts, around);
    }
}

void ClipReader::readDefinitions() {
    while (_xml.readNextStartElement()) {
        if (Gradients::isGradient(_xml.name()))
            _gradients.read(_xml);
        else
            _xml.skipCurrentElement();
    }
}

void ClipReader::readElement(ClipPart::Parts &parts, const Surroundings &around) {
    const QXmlStreamAttributes attributes = _xml.attributes();
    const QString element = _xml.name().toString();
    const Surroundings own = {around.style.within(attributes),
                              readTransform(attributes.value("transform")) * around.transform, around.depth + 1};
    ClipPart part;
    part.name = attributes.value(CLIP, "name").toUtf8();
    part.frames = FrameRanges::read(attributes.value(CLIP, "on"));
    part.keys = FrameKeys::read(attributes.value(CLIP, "keys"));
    part.window = attributes.value(CLIP, "window").toUtf8();
    part.alpha = own.style.opacity;
    part.visible = own.style.displayed;

    if (const auto path = readShapePath(element, attributes)) {
        _xml.skipCurrentElement();
        // A plain shape joins the drawing before it or starts one, with the transform worked into
        // its path. Any other becomes a Shape that carries opacity and transform on its node.
        if (!standsAlone(part) && drawInto(parts, *path, own))
            return;
        Style style = own.style;
        style.opacity = 1; // that of the node
        drawStyled(part.content.emplace<Drawing>(), *path, style, _gradients, {});
        place(part, own.transform);
    } else if (element == u"g") {
        // A plain group dissolves into the list around it. One with an opacity keeps its node, as
        // its parts would otherwise each fade alone and show through one another.
        if (!standsAlone(part) && part.alpha == 1)
            return readInto(parts, own);
        // The parts start from an empty transform, because the node carries that of the group.
        part.content = readParts({own.style, {}, own.depth});
        place(part, own.transform);
    } else if (element == u"text") {
        auto [text, origin] = readClipText(_xml, own.style);
        part.content = std::move(text);
        place(part, QTransform::fromTranslate(origin.x(), origin.y()) * own.transform);
    } else if (element == u"image") {
        readImage(part, attributes, own.transform);
    } else {
        throw Unreadable{"the element <" + element + "> is unknown"};
    }
    add(parts, std::move(part));
}

void ClipReader::add(ClipPart::Parts &parts, ClipPart part) {
    if (++_data.nodeCount > MOST_NODES)
        throw Unreadable{"it has too many parts"};
    parts.push_back(std::move(part));
}

// Shapes that follow each other run together in one drawing.
bool ClipReader::drawInto(ClipPart::Parts &parts, const QPainterPath &path, const Surroundings &own) {
    // Fill and line of one shape fade together, so neither can have an opacity of its own.
    if (own.style.opacity < 1 && own.style.fill != "none" && own.style.stroke != "none")
        return false;
    const auto takesMore = [](const ClipPart &last) {
        return std::holds_alternative<Drawing>(last.content) && !standsAlone(last) && last.alpha == 1;
    };
    // Only the last part may take more, which keeps the order of painting: two plain shapes, a
    // named one and another plain one make three parts.
    if (parts.empty() || !takesMore(parts.back())) {
        ClipPart part;
        part.content = Drawing();
        add(parts, std::move(part));
    }
    drawStyled(std::get<Drawing>(parts.back().content), path, own.style, _gradients, own.transform);
    return true;
}

void ClipReader::readImage(ClipPart &part, const QXmlStreamAttributes &attributes, const QTransform &transform) {
    _xml.skipCurrentElement();
    const QStringView plainLink = attributes.value("href");
    const QString link = (plainLink.isEmpty() ? attributes.value(XLINK, "href") : plainLink).toString();
    const double width = readLength(attributes, "width"), height = readLength(attributes, "height");
    const QTransform placed = QTransform::fromTranslate(readLength(attributes, "x"), readLength(attributes, "y"));
    if (!link.endsWith(".svg")) {
        part.content = ClipPicture{_files.picture(link), {width, height}};
        return place(part, placed * transform);
    }
    const auto clip = _files.clip(QFileInfo(link).completeBaseName().toUtf8());
    // The width alone decides and the height follows: a box of 50 by 20 at width 100 gets scale 2
    // and fills 100 by 40.
    const double scale = width > 0 && clip->box.width() > 0 ? width / clip->box.width() : 1;
    // Applied from left to right: the corner of the box goes to the origin, then comes the scale,
    // then the place of the image. A box that starts at 10 thus begins at 30 when x is 30, before
    // the transform around it.
    place(part, QTransform::fromTranslate(-clip->box.x(), -clip->box.y()) * QTransform::fromScale(scale, scale) *
                    placed * transform);
    // A clip inside counts with all its nodes, so that small files nested many times over still
    // meet the limit in add().
    _data.nodeCount += clip->nodeCount;
    part.content = clip;
}
