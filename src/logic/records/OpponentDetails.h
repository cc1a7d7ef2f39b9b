#pragma once
#include "logic/records/Genre.h"

// What the server tells of a player whom one could challenge.
class OpponentDetails {
public:
    explicit OpponentDetails(const JsonReader &json);

    const QString id, name, facebookId, city, location;
    std::vector<std::shared_ptr<Genre>> bestPlaylists;
    const bool isVip;
    const int musicCompatibility; // percent
    const qint64 lastConnection;  // seconds since 1970

    // "Austin, TX, US" or "Lyon, FR"; what is not known is left out.
    static QString computeLocation(const QString &city, const QString &region, const QString &country);
};
