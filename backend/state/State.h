#pragma once
#include "state/Challenge.h"
#include "state/Contact.h"
#include "state/Player.h"

#include <functional>

namespace backend {

// All that the stand-in knows. It lives in memory; a file keeps it over a restart.
class State {
public:
    // Without a file it ends with the program.
    explicit State(QString file);

    std::map<QString, Player> players; // each list by its ids
    std::map<QString, Challenge> challenges;
    std::map<QString, Contact> contacts;
    std::map<QString, QStringList> devices; // players who have signed in there, the last one first

    // At Facebook
    std::map<QString, QString> permissions;       // what the game may do there, each "granted" or "declined"
    std::map<QString, QJsonObject> facebookItems; // posts and likes, each with its `kind`
    std::map<QString, double> invited;            // who was asked to join the game, and when

    QString newId() { return QString::number(++_lastId); }
    Player *player(const QString &id);
    Player &addPlayer(const QString &id) {
        Player &player = players[id];
        player.id = id;
        return player;
    }
    // The first player for whom this is true.
    Player *find(const std::function<bool(const Player &)> &test);
    // The one that is still going on, or of which the player has not yet heard that it is over.
    Challenge *challenge(const QString &player, const QString &opponent);
    Contact *findContact(const QString &player, const QString &other);
    // Makes one when they meet.
    Contact &contact(const QString &player, const QString &other, const QString &metBy = "other");

    // Writes the file when something is new.
    void save();

    void fields(auto field) {
        field("players", players);
        field("challenges", challenges);
        field("contacts", contacts);
        field("devices", devices);
        field("permissions", permissions);
        field("facebookItems", facebookItems);
        field("invited", invited);
        field("lastId", _lastId);
    }

private:
    const QString _file;
    QByteArray _saved;
    int _lastId = 1000;
};

} // namespace backend
