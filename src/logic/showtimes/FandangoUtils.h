#pragma once
#include "logic/showtimes/FandangoMovie.h"
#include "logic/showtimes/IFandangoDataFetcher.h"
#include "util/Context.h"

#include <map>

// What the cinemas near the player show. There is nothing to tell until somebody who knows it is registered.
class FandangoUtils {
public:
    using Movies = std::map<QString, std::shared_ptr<FandangoMovie>>; // by id

    static FandangoUtils &instance();

    void registerFetcher(std::shared_ptr<IFandangoDataFetcher> fetcher) { _fetcher = std::move(fetcher); }
    // Asks once a day, and whenever the player has moved.
    void getDataFromZipCode(int zipCode);
    const Movies &getFandangoMovies() const { return _movies; }

private:
    void takeFeed(const QString &feed);

    std::shared_ptr<IFandangoDataFetcher> _fetcher;
    Movies _movies;
    int _lastZipCode = 0;
    qint64 _lastRequest = 0; // seconds
    bool _isFetching = false;
    Context _context;
};
