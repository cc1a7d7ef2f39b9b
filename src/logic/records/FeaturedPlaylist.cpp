/*
 * Reads an offer from JSON and turns it into the nothing type when a field that its type needs is
 * absent, so that checking the type is enough to tell a usable offer.
 */
#include "logic/records/FeaturedPlaylist.h"

#include "logic/Logger.h"

FeaturedPlaylist::FeaturedPlaylist(const JsonReader &json)
    : type(json.text("type"))
    , id(json.text("id"))
    , name(json.text("name"))
    , ref(json.text("ref"))
    , price(json.int32("price"))
    , sponsorImage(json.text("sponsorImage"))
    , sponsorLoadingImage(json.text("sponsorLoadingImage")) {
    if (type == NOTHING_TYPE)
        return;
    // An absent type is caught here too, since it is not the nothing type above.
    QStringList needed{"type", "name", "id"};
    if (type == SPONSORED_TYPE)
        needed << "sponsorImage";
    if (type == PURCHASE_TYPE)
        needed << "price";
    const auto missing = std::ranges::find_if_not(needed, [&json](const QString &key) { return json.has(key); });
    if (missing != needed.end()) {
        Logger::error("FeaturedPlaylist deserialization", "Missing " + *missing);
        type = NOTHING_TYPE;
    }
}
