#pragma once
#include "game/FilmRecords.h"
#include "state/State.h"
#include "support/HttpServer.h"

#include <QUuid>

namespace backend {

// A company that advertises the films. Its posters can be had by anybody. Who watches one on the offer wall gets coins:
// the wall says so, and proves by the token that it is the company's own.
class Adverts {
public:
    static constexpr auto PATH = "/adverts";

    Adverts(State &state, const Catalogue &catalogue, const FilmRecords &films)
        : _state(state)
        , _catalogue(catalogue)
        , _films(films) {}

    const QString &token() const { return _token; }
    HttpServer::Answer answer(const HttpServer::Request &request);

private:
    QJsonObject next();
    HttpServer::Answer reward(const HttpServer::Request &request);

    State &_state;
    const Catalogue &_catalogue;
    const FilmRecords &_films;
    const QString _token = QUuid::createUuid().toString(QUuid::Id128);
    size_t _shown = 0;
    QStringList _rewarded; // viewings
};

} // namespace backend
