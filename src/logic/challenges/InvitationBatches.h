#pragma once
#include "logic/records/FacebookInvitation.h"

#include <QJsonObject>

// Friends to invite from the social network, which takes only some at once; and what came of it.
//
//     while (const auto ids = batches.next(); !ids.isEmpty())
//         batches.take(askTheNetworkToInvite(ids));
class InvitationBatches {
public:
    static constexpr size_t SIZE = 50;

    explicit InvitationBatches(std::vector<std::shared_ptr<Friend>> people)
        : _waiting(std::move(people)) {}

    // The ids of whom to invite now. Nobody is left when there are none.
    QStringList next();
    // What the network answered about these. A batch that failed is left out, unless nothing was sent at all.
    void take(const QJsonObject &answer);

    const FacebookInvitation &outcome() const { return _outcome; }

private:
    std::vector<std::shared_ptr<Friend>> _waiting, _asked;
    FacebookInvitation _outcome;
};
