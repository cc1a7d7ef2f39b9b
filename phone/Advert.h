#pragma once
#include "platform/events/Slot.h"

#include <functional>
#include <QImage>
#include <vector>

// An advertisement of the local stand-in of the servers, for one of its films.
struct Advert {
    QString id, title;
    QString picture; // its address
    int coins;       // for whoever watches it on the offer wall
};

// Asks for advertisements. The callbacks are not called any more once this is gone.
class AdvertLoader {
public:
    ~AdvertLoader() { stop(); }

    // Those that come next at the address; none when something goes wrong.
    void load(const QString &address, std::function<void(const std::vector<Advert> &)> done);
    // No picture when something goes wrong.
    void loadPoster(const Advert &advert, std::function<void(const QImage &)> done);
    void stop();

private:
    SlotPtr _request;
};
