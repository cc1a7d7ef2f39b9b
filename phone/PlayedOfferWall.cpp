/*
 * Offers adverts for coins in a chain of sheets. Connecting loads a first list, showOffers lets
 * the player pick from it, show plays the chosen advert, and reward asks the server for the coins.
 * Each way out that gets an answer ends in backToGame.
 */
#include "PlayedOfferWall.h"

#include "backToGame.h"
#include "noteSent.h"
#include "platform/net/HttpTransport.h"
#include "Sheets.h"

#include <QUuid>

static const QString OFFER_WALL = "Offer wall";

void PlayedOfferWall::connect(const QString &appId, const QString &secretKey) {
    _address = appId;
    _token = secretKey;
    loadNext();
}

void PlayedOfferWall::loadNext() {
    _loader.load(_address, [this](const std::vector<Advert> &adverts) { _next = adverts; });
}

void PlayedOfferWall::showOffers() {
    // Takes the loaded list away and orders the next one at once. The sheet's callback holds its
    // own copy, so a list that arrives meanwhile can't shift what the buttons stand for.
    const std::vector<Advert> adverts = std::exchange(_next, {});
    loadNext();
    Sheet sheet{.service = OFFER_WALL, .text = "Watch an advertisement to earn coins.", .choices = {}};
    for (const Advert &advert : adverts)
        sheet.choices << QString("“%1”: %2 coins").arg(advert.title).arg(advert.coins);
    if (adverts.empty())
        sheet.text = "There are no offers now.";
    Sheets::instance().ask(sheet, [this, adverts](const SheetAnswer &answer) {
        // The choices were added in the order of the adverts, so the second button, choice 1, is
        // adverts[1]. An empty list has no such button and can only end in backToGame.
        answer.ending == SheetAnswer::Chosen ? show(adverts[size_t(answer.choice)]) : backToGame();
    });
}

void PlayedOfferWall::show(const Advert &advert) {
    Sheets::instance().ask({.service = OFFER_WALL,
                            .text = QString("“%1”, in cinemas now").arg(advert.title),
                            .choices = {QString("Take %1 coins").arg(advert.coins)},
                            .pictureUrl = advert.picture},
                           [this, advert](const SheetAnswer &answer) {
                               if (answer.ending != SheetAnswer::Chosen)
                                   return backToGame();
                               const QString watched =
                                   QString("watched “%1” for %2 coins").arg(advert.title).arg(advert.coins);
                               noteSent(OFFER_WALL, watched);
                               // The id is made here, once for each watched advert, and not in
                               // reward, so that a repeated request carries the same one.
                               reward(advert, QUuid::createUuid().toString(QUuid::Id128));
                           });
}

void PlayedOfferWall::reward(const Advert &advert, const QString &viewing) {
    constexpr double PATIENCE = 10'000; // the player waits for the coins, and reads why there are none
    HttpRequest request{.method = HttpRequest::Post, .url = _address, .idleTimeout = PATIENCE};
    request.fields = {{"token", _token}, {"userId", _player}, {"advert", advert.id}, {"viewing", viewing}};
    _reward = HttpTransport::instance().send(request, [=, this](const HttpAnswer &answer) {
        if (answer.succeeded())
            return backToGame();
        // A failed request leads to a question instead of an automatic retry. "Try again" calls
        // reward with the same viewing, as often as the player likes, and any other answer gives
        // up.
        Sheets::instance().ask({.service = OFFER_WALL,
                                .text = QString("Your %1 coins did not get through.").arg(advert.coins),
                                .choices = {"Try again"}},
                               [=, this](const SheetAnswer &chosen) {
                                   chosen.ending == SheetAnswer::Chosen ? reward(advert, viewing) : backToGame();
                               });
    });
}
