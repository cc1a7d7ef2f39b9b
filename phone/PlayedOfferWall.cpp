#include "PlayedOfferWall.h"

#include "noteSent.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/net/HttpTransport.h"
#include "Sheets.h"

namespace {

const QString OFFER_WALL = "Offer wall";

// The wall has covered the game, which hears of it only now: one that never answers must not keep it waiting.
void backToGame() {
    ApplicationEvents::instance().deactivated.dispatch();
    ApplicationEvents::instance().activated.dispatch();
}

} // namespace

void PlayedOfferWall::showOffers() {
    _loader.load(_address, [this](const std::vector<Advert> &adverts) { offer(adverts); });
}

void PlayedOfferWall::offer(const std::vector<Advert> &adverts) {
    Sheet sheet{.service = OFFER_WALL, .text = "Watch an advertisement to earn coins.", .choices = {}};
    for (const Advert &advert : adverts)
        sheet.choices << QString("“%1”: %2 coins").arg(advert.title).arg(advert.coins);
    if (adverts.empty())
        sheet.text = "There are no offers now.";
    Sheets::instance().ask(sheet, [this, adverts](const SheetAnswer &answer) {
        answer.ending == SheetAnswer::Chosen ? show(adverts[size_t(answer.choice)]) : backToGame();
    });
}

void PlayedOfferWall::show(const Advert &advert) {
    _loader.loadPoster(advert, [this, advert](const QImage &poster) {
        Sheets::instance().ask({.service = OFFER_WALL,
                                .text = QString("“%1”, in cinemas now").arg(advert.title),
                                .choices = {QString("Take %1 coins").arg(advert.coins)},
                                .picture = poster},
                               [this, advert](const SheetAnswer &answer) {
                                   answer.ending == SheetAnswer::Chosen ? reward(advert) : backToGame();
                               });
    });
}

void PlayedOfferWall::reward(const Advert &advert) {
    noteSent(OFFER_WALL, QString("watched “%1” for %2 coins").arg(advert.title).arg(advert.coins));
    _reward =
        HttpTransport::instance().send({.method = HttpRequest::Post,
                                        .url = _address,
                                        .fields = {{"token", _token}, {"userId", _player}, {"advert", advert.id}}},
                                       backToGame);
}
