#pragma once
#include "lumosdk/utils/Future.h"

#include <QStringList>

// Brings all that is known here of the player's world up to date, in one request.
class ClientService {
public:
    static ClientService &instance();

    // Asks for these parts of it. The push token also registers this device. Succeeds with the answer, once it is
    // taken in.
    Future<QJsonObject> clientInit(const QStringList &fields, const QString &pushToken = {});

    // Takes records out; their ids come as a list or as the keys of an object.
    static void takeDeletions(const QJsonObject &deletions);

private:
    // Thousands of contacts may come at once, which takes some turns of the event loop.
    Future<> takeIn(const QJsonObject &answer);
    void takeRest(const QJsonObject &answer);
    static void takeApps(const QJsonObject &answer);

    Future<> _taken = Future<>::completed(); // the last answer that came
};
