/*
 * Reads a player whom one could challenge, with a readable location and the best playlists.
 */
#include "logic/records/OpponentDetails.h"

namespace {

// Besides an empty text, these placeholders count as no place.
bool isKnown(const QString &place) {
    return !place.isEmpty() && place != "ZZ" && place != "null" && place != "?";
}

} // namespace

// The location is computed from the filtered city, so the header must go on declaring city before
// it. Adding 0.5 rounds the percentage.
OpponentDetails::OpponentDetails(const JsonReader &json)
    : id(json.text("id"))
    , name(json.text("name"))
    , facebookId(json.text("fuid"))
    , city(isKnown(json.text("city")) ? json.text("city") : QString())
    , location(computeLocation(city, json.text("region"), json.text("country")))
    , isVip(json.flag("isVip"))
    , musicCompatibility(loose::int32(json.real("musicCompatibility") + 0.5))
    , lastConnection(json.int64("lastConnection")) {
    for (const JsonReader &playlist : json.objects("playlists"))
        bestPlaylists.push_back(std::make_shared<Genre>(playlist));
}

QString OpponentDetails::computeLocation(const QString &city, const QString &region, const QString &country) {
    // A region is shown for the US only; elsewhere it is null and falls out below.
    QStringList places{city, country == "US" ? region : QString(), country};
    places.erase(std::ranges::remove_if(places, std::not_fn(isKnown)).begin(), places.end());
    return places.join(", ");
}
