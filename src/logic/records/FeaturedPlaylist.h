#pragma once
#include "platform/data/JsonReader.h"

// A playlist that the server offers beside those of the player. One that lacks something is no offer.
struct FeaturedPlaylist {
    static constexpr auto FREE_TYPE = "free", SPONSORED_TYPE = "sponsored", PURCHASE_TYPE = "purchase",
                          NOTHING_TYPE = "nothing";

    explicit FeaturedPlaylist(const JsonReader &json);

    QString type;
    const QString id, name;
    const QString ref; // tells the server which offer it was
    const int price;   // coins
    const QString sponsorImage, sponsorLoadingImage;
};
