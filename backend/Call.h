#pragma once
#include "state/State.h"
#include "support/HttpServer.h"

#include <algorithm>

namespace backend {

// What the stand-in won't do. The client gets the code as `error`, and what else there is beside it.
struct Refusal {
    QString code;
    QJsonObject more = {};
};

// A request to one of the two back ends.
class Call {
public:
    enum Side { Game, Platform };

    Call(const HttpServer::Request &request, Side side, State &state, QString id)
        : id(std::move(id))
        , _request(request)
        , _side(side)
        , _state(state) {}

    const QString id; // that stands in the path

    bool has(const QString &field) const { return _request.fields.contains(field); }
    QString text(const QString &field) const { return _request.fields.value(field); }
    bool flag(const QString &field) const { return text(field) == "true" || text(field) == "1"; }
    double number(const QString &field) const { return text(field).toDouble(); }
    // Of a long list; whatever was sent, one that can be reckoned with.
    int page() const { return std::clamp(text("page").toInt(), 0, 1000); }
    // The texts of a list that is written as JSON; numbers among them, too.
    QStringList list(const QString &field) const;
    QJsonValue json(const QString &field) const;

    // Who asks. Refuses whoever cannot show a token of that player.
    Player &player() const;

private:
    const HttpServer::Request &_request;
    const Side _side;
    State &_state;
};

// Operations by method and path, such as "GET user/data/". A "*" stands for an id in the path.
using Operations = std::map<QString, std::function<QJsonObject(const Call &)>>;

} // namespace backend
