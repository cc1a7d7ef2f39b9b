/*
 * Hands out the waiting friends in batches and gathers the answers into one outcome. `take`
 * credits an answer to the batch in `_asked`, so it has to follow its own `next` before another is
 * called.
 */
#include "logic/challenges/InvitationBatches.h"

#include "logic/records/Friend.h"
#include "platform/Log.h"
#include "util/UrlUtils.h"

#include <QJsonArray>

QStringList InvitationBatches::next() {
    // 120 people make batches of 50, 50 and 20, and then an empty one.
    const auto end = _waiting.begin() + std::ptrdiff_t(std::min(SIZE, _waiting.size()));
    _asked.assign(_waiting.begin(), end);
    _waiting.erase(_waiting.begin(), end);
    QStringList ids;
    for (const auto &person : _asked)
        ids << person->facebookId;
    return ids;
}

void InvitationBatches::take(const QJsonObject &answer) {
    const QString params = answer["params"].toString();
    const QJsonObject told = UrlUtils::paramStringToObject(params);
    if (params.isEmpty() && !answer.contains("cancel"))
        Log("Facebook").error("invalid return from facebook invite");
    if (params.isEmpty() || told.contains("error")) {
        // Reached by the last batch when none before it got through. The outcome then names this
        // batch alone, beside its error.
        if (_outcome.friends->empty() && _waiting.empty()) {
            _outcome.error = params.isEmpty() ? "invalid return" : told["error"].toString();
            *_outcome.friends = _asked;
        }
        return;
    }
    _outcome.friends->insert(_outcome.friends->end(), _asked.begin(), _asked.end());
    const QJsonArray invited = told["to"].toArray();
    for (const QJsonValue &id : invited)
        if (id.isString()) // others have no such number
            _outcome.to << id.toString();
    if (const QString request = told["request"].toString(); !request.isEmpty())
        _outcome.requests << request;
}
