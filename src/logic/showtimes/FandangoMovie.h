#pragma once
#include <memory>
#include <QString>
#include <vector>

struct FandangoTheater {
    QString id, name, address;
    int popularity = 0; // the number of films that it shows
};

// A film that runs in cinemas near the player.
class FandangoMovie {
public:
    FandangoMovie(QString id, QString name)
        : id(std::move(id))
        , name(std::move(name)) {}

    const QString id, name;

    // Of a film or a cinema, from the address of its page: ".../harbour_1234/..." is 1234. Empty without one.
    static QString parseId(const QString &link);

    // One that is there already stays as it is.
    void addTheater(const std::shared_ptr<const FandangoTheater> &theater);
    // The most popular first.
    const std::vector<std::shared_ptr<const FandangoTheater>> &getTheaters() const { return _theaters; }
    // Where the tickets are sold. Empty while the ticket service is not there.
    QString getReferralLink(const QString &theaterId) const;

private:
    std::vector<std::shared_ptr<const FandangoTheater>> _theaters;
};
