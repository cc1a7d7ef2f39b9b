#pragma once
#include "logic/proxy/Watched.h"
#include "logic/records/Lists.h"

#include <map>
#include <QStringList>

// What the shop has to offer, as far as it has been asked for.
struct OffersProxy {
    std::map<QString, std::shared_ptr<Genre>> allGenreList; // by id, of all regions
    Watched<QStringList> availableGenreLocales;             // the regions there are
    std::map<QString, double> requestedGenreLocales;        // when the playlists of a region came last, by the clock
    Watched<PowerUpOffers> powerupsList = emptyList<PowerUp>();
};
