#include "logic/showtimes/FandangoUtils.h"

#include "logic/Logger.h"
#include "platform/World.h"

#include <QXmlStreamReader>

namespace {

struct Link {
    QString address, text;
};

struct Description {
    QString theaterAddress;
    std::vector<Link> films;
};

QString readText(QXmlStreamReader &xml) {
    return xml.readElementText(QXmlStreamReader::IncludeChildElements).trimmed();
}

// The first paragraph is the address of a cinema, the first list names its films. Empty when it can't be read.
std::optional<Description> readDescription(const QString &html) {
    Description description;
    bool hasParagraph = false, hasList = false;
    QXmlStreamReader xml("<description>" + html + "</description>");
    xml.readNextStartElement();
    while (xml.readNextStartElement()) {
        if (xml.name() == u"p" && !std::exchange(hasParagraph, true)) {
            description.theaterAddress = readText(xml);
        } else if (xml.name() == u"ul" && !std::exchange(hasList, true)) {
            while (xml.readNextStartElement()) {
                const bool isFilm = xml.name() == u"a";
                const QString address = xml.attributes().value("href").toString(), text = readText(xml);
                if (isFilm)
                    description.films.push_back({address, text});
            }
        } else {
            xml.skipCurrentElement();
        }
    }
    return xml.hasError() ? std::nullopt : std::optional(description);
}

void readItem(QXmlStreamReader &xml, FandangoUtils::Movies &movies) {
    std::map<QString, QString> item;
    while (xml.readNextStartElement()) {
        const QString name = xml.name().toString();
        item[name] = readText(xml);
    }
    const QString title = item["title"], id = FandangoMovie::parseId(item["link"]);
    const auto description = readDescription(item["description"]);
    if (!description)
        return Logger::warn("Fandango description xml error",
                            "title = " + title + " ; description = " + item["description"]);
    if (id.isEmpty()) // nobody could buy a ticket there
        return;
    const auto theater = std::make_shared<const FandangoTheater>(
        FandangoTheater{id, title, description->theaterAddress, int(description->films.size())});
    for (const Link &film : description->films) {
        const QString filmId = FandangoMovie::parseId(film.address);
        if (filmId.isEmpty())
            continue;
        auto &movie = movies[filmId];
        if (!movie)
            movie = std::make_shared<FandangoMovie>(filmId, film.text);
        movie->addTheater(theater);
    }
}

std::optional<FandangoUtils::Movies> readFeed(const QString &feed) {
    FandangoUtils::Movies movies;
    QXmlStreamReader xml(feed);
    xml.readNextStartElement();
    while (xml.readNextStartElement()) {
        if (xml.name() != u"channel") {
            xml.skipCurrentElement();
            continue;
        }
        while (xml.readNextStartElement()) {
            if (xml.name() == u"item")
                readItem(xml, movies);
            else
                xml.skipCurrentElement();
        }
    }
    return xml.hasError() ? std::nullopt : std::optional(movies);
}

} // namespace

FandangoUtils &FandangoUtils::instance() {
    return World::current().get<FandangoUtils>();
}

void FandangoUtils::getDataFromZipCode(int zipCode) {
    constexpr qint64 DAY = 86400;
    const qint64 now = World::current().clock.wallTime() / 1000;
    const bool isKnown = zipCode == _lastZipCode && now - _lastRequest < DAY;
    if (!_fetcher || zipCode <= 0 || _isFetching || isKnown)
        return;
    _lastZipCode = zipCode;
    _lastRequest = now;
    _isFetching = true;
    _context.guard(_fetcher->getFromZipCode(zipCode)).onResult([this](const Either<QString> &feed) {
        _isFetching = false;
        if (feed.isRight())
            takeFeed(feed.getRight());
        else
            _lastZipCode = 0; // asked again the next time
    });
}

void FandangoUtils::takeFeed(const QString &feed) {
    if (auto movies = readFeed(feed))
        _movies = std::move(*movies);
    else
        Logger::warn("[Fandango Error]", "Couldn't parse the xml");
}
