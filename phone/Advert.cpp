/*
 * Fetches a list of adverts as JSON, and the poster of one of them as a picture. Both kinds of
 * request share one slot, so starting either first removes the one before. The destructor removes
 * it too, which lets callers capture themselves in the callbacks.
 */
#include "Advert.h"

#include "platform/data/Json.h"
#include "platform/data/JsonReader.h"
#include "platform/net/HttpTransport.h"
#include "platform/net/Picture.h"

void AdvertLoader::load(const QString &address, std::function<void(const std::vector<Advert> &)> done) {
    stop();
    _request = HttpTransport::instance().send({.url = address}, [done = std::move(done)](const HttpAnswer &answer) {
        // An answer that cannot be parsed becomes an empty object, and so an empty list: done is
        // called with no adverts rather than not at all.
        const JsonReader list(parseJson(answer.text()).value_or(QJsonValue()).toObject());
        std::vector<Advert> adverts;
        for (const JsonReader &each : list.objects("adverts"))
            adverts.push_back({.id = each.text("id"),
                               .title = each.text("title"),
                               .picture = each.text("picture"),
                               .coins = each.int32("coins")});
        done(adverts);
    });
}

void AdvertLoader::loadPoster(const Advert &advert, std::function<void(const QImage &)> done) {
    stop();
    _request = loadPicture(advert.picture,
                           [done = std::move(done)](const QImage &picture, const QString &) { done(picture); });
}

void AdvertLoader::stop() {
    if (_request)
        _request->remove();
}
