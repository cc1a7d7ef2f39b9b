#include "logic/challenges/InvitationBatches.h"

#include "logic/records/Friend.h"
#include "platform/Log.h"

#include <map>
#include <QRegularExpression>
#include <QUrlQuery>

namespace {

// The invited in "request=12&to[0]=5&to[1]=7", in the order of their numbers.
QStringList recipientsIn(const QUrlQuery &told) {
    static const QRegularExpression RECIPIENT("^to\\[(\\d{1,3})\\]$");
    std::map<int, QString> ids;
    for (const auto &[key, value] : told.queryItems(QUrl::FullyDecoded))
        if (const auto match = RECIPIENT.match(key); match.hasMatch())
            ids[match.captured(1).toInt()] = value;
    QStringList inOrder;
    for (const auto &[place, id] : ids)
        inOrder << id;
    return inOrder;
}

} // namespace

QStringList InvitationBatches::next() {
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
    const QUrlQuery told(params);
    if (params.isEmpty() && !answer.contains("cancel"))
        Log("Facebook").error("invalid return from facebook invite");
    if (params.isEmpty() || told.hasQueryItem("error")) {
        if (_outcome.friends->empty() && _waiting.empty()) {
            _outcome.error = params.isEmpty() ? "invalid return" : told.queryItemValue("error", QUrl::FullyDecoded);
            *_outcome.friends = _asked;
        }
        return;
    }
    _outcome.friends->insert(_outcome.friends->end(), _asked.begin(), _asked.end());
    _outcome.to << recipientsIn(told);
    if (const QString request = told.queryItemValue("request"); !request.isEmpty())
        _outcome.requests << request;
}
