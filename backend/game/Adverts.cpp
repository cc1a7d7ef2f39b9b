/*
 * Hands out film adverts in turn and pays coins for watching them. A POST goes to the reward, any
 * other method gets the next adverts.
 */
#include "game/Adverts.h"

namespace backend {

HttpServer::Answer Adverts::answer(const HttpServer::Request &request) {
    return request.method == "POST" ? reward(request) : next();
}

// Each request brings the next ones.
QJsonObject Adverts::next() {
    constexpr int AT_ONCE = 3;
    QJsonArray adverts;
    for (int i = 0; i < AT_ONCE; ++i) {
        // The counter runs on across requests and the remainder wraps it, so the catalogue must
        // have at least one film.
        const Film &film = _catalogue.films()[_shown++ % _catalogue.films().size()];
        const QJsonObject record = _films.film(film);
        adverts << QJsonObject{{"id", film.id},
                               {"title", film.title},
                               {"picture", record["picUrl"]},
                               {"coins", _catalogue.rules.value("coinsForAdvert")}};
    }
    return {{"adverts", adverts}};
}

HttpServer::Answer Adverts::reward(const HttpServer::Request &request) {
    Player *const player = _state.player(request.fields["userId"]);
    if (request.fields["token"] != _token || !player || !_catalogue.film(request.fields["advert"]))
        return {"", 403};
    const int coins = _catalogue.rules.int32("coinsForAdvert");
    // A viewing pays once. When it is reported again, the answer is the same but the cash stays as
    // it is.
    if (const QString viewing = request.fields["viewing"]; !_rewarded.contains(viewing)) {
        _rewarded << viewing;
        player->cash += coins;
        _state.save();
    }
    return QJsonObject{{"coins", coins}};
}

} // namespace backend
