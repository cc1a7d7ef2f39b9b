/*
 * Answers calls to a social graph from the stored state and the catalogue. answer() splits a
 * request into method and path, perform() directs it to signing in, deleting, reading or writing,
 * and the state is saved afterwards, even when the answer is a problem. What is written through
 * keep() lies in one map, `_state.facebookItems`, by id, and its "kind" tells a like from a post.
 * Except under "account", a request must show a token that logIn() gave out. A problem is an
 * object with an "error" member, and from that member alone answer() derives status 400.
 */
#include "facebook/Facebook.h"

#include "Call.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "platform/data/Json.h"
#include "state/Time.h"

#include <QUuid>

namespace backend {

namespace {

QJsonObject problem(const QString &message) {
    return {{"error", QJsonObject{{"message", message}}}};
}

// Only what was asked for, and always the id. Lists come whole.
QJsonObject chosen(const QJsonObject &record, const QString &names) {
    if (names.isEmpty() || record.contains("data"))
        return record;
    QJsonObject part{{"id", record["id"]}};
    for (const QString &name : names.split(','))
        if (record.contains(name))
            part[name] = record[name];
    return part;
}

} // namespace

HttpServer::Answer Facebook::answer(const HttpServer::Request &request) {
    const QString method = request.fields.value("method", request.method).toUpper(); // a form can stand for a DELETE
    // PATH is cut off first, so "/graph/me/likes/12" leaves "me", "likes" and "12". Empty parts
    // are dropped, so a doubled slash shifts nothing.
    const QStringList path = request.path.mid(qstrlen(PATH)).split('/', Qt::SkipEmptyParts);
    const QJsonObject answer = perform(method, path, request.fields);
    _state.save();
    return {answer, answer.contains("error") ? 400 : 200};
}

JsonReader Facebook::accountOf(const QString &token) const {
    // perform() reports a bad token as an error object; this one throws, so its caller never goes
    // on with an account that nobody has shown a token for.
    if (!_tokens.contains(token))
        throw Refusal{LumoSdkErrors::INVALID_FB_TOKEN};
    return account();
}

QJsonObject Facebook::perform(const QString &method, const QStringList &path, const Fields &fields) {
    // value() gives an empty string for a part that is not there. read() and write() rely on this:
    // an empty `what` means the thing itself, or a batch.
    const QString who = path.value(0), what = path.value(1);
    // This comes before the check of the token, because a phone has none until "log-in" has given
    // it one.
    if (who == "account")
        return what == "log-in" ? logIn(fields) : ofPhone();
    if (!_tokens.contains(fields["access_token"]))
        return problem("Invalid access token.");
    // erase() returns how many items went, so deleting the same id a second time is a problem.
    if (method == "DELETE")
        return _state.facebookItems.erase(who) ? QJsonObject{{"success", true}} : problem("There is no such thing.");
    // Whatever is neither DELETE nor GET counts as writing.
    return method == "GET" ? chosen(read(who, what, path.value(2)), fields["fields"]) : write(who, what, fields);
}

QJsonObject Facebook::logIn(const Fields &fields) {
    // "declined" comes second, so a permission named in both lists ends up declined. One named in
    // neither keeps its status from an earlier sign-in.
    for (const char *const status : {"granted", "declined"})
        for (const QString &permission : fields[status].split(',', Qt::SkipEmptyParts))
            _state.permissions[permission] = status;
    // Earlier tokens stay valid beside the new one.
    _tokens << QUuid::createUuid().toString(QUuid::Id128);
    return {{"access_token", _tokens.last()}, {"owner", ofPhone()}};
}

QJsonObject Facebook::read(const QString &who, const QString &what, const QString &which) const {
    // Without the permission the list is empty, which is not an error.
    if (what == "friends" || what == "invitable_friends")
        return {{"data", isAllowed("user_friends") ? friends(what == "friends") : QJsonArray()}};
    if (what.isEmpty() && who == "me")
        return account();
    if (what.isEmpty()) {
        const Rival *const other = _catalogue.atFacebook(who);
        return other ? person(*other) : problem("There is nobody with this id.");
    }
    // What others have sent to the owner, and the pages that the owner likes.
    QJsonArray found;
    // Likes are looked up by their object: "me/likes/12" finds items whose "object" is "12", and
    // answers with that id instead of the item's own. Other kinds are found by "to", which must be
    // the owner's id, and answer with the id of the item, by which it can be deleted.
    for (const auto &[id, item] : _state.facebookItems)
        if (item["kind"] == what &&
            item[what == "likes" ? "object" : "to"] == (what == "likes" ? which : _catalogue.facebookId(owner())))
            found << QJsonObject{{"id", what == "likes" ? which : id}};
    return {{"data", found}};
}

QJsonObject Facebook::write(const QString &who, const QString &what, const Fields &fields) {
    // A post without a second part in its path is a batch, and each operation in it is taken as a
    // deletion, whatever method it names. JSON that can't be read makes an empty batch. "done"
    // counts the operations, including those whose id was not found.
    if (what.isEmpty()) {
        const QJsonArray batch = parseJson(fields["batch"]).value_or(QJsonValue()).toArray();
        for (const QJsonValue &operation : batch)
            _state.facebookItems.erase(operation["relative_url"].toString());
        return {{"done", batch.size()}};
    }
    if (what == "apprequests")
        return invite(fields);
    if (what == "og.likes")
        return like(fields);
    if (what.contains(':')) // an action in the game, such as a right answer; there are too many to keep
        return {{"id", _state.newId()}};
    return keep(what, who, fields);
}

QJsonObject Facebook::invite(const Fields &fields) {
    const QString request = _state.newId();
    const QStringList ids = fields["to"].split(',', Qt::SkipEmptyParts);
    // try_emplace() keeps the time of the first invitation when somebody is invited again. Ids
    // that the catalogue doesn't know are passed over here, but still come back in "to".
    for (const QString &id : ids)
        if (const Rival *const invited = _catalogue.atFacebook(id))
            _state.invited.try_emplace(invited->id, exactTime());
    return {{"request", request}, {"to", QJsonArray::fromStringList(ids)}};
}

QJsonObject Facebook::like(const Fields &fields) {
    // An object can be liked once. The message ends with the id of the first like, so that the
    // caller can still learn it.
    for (const auto &[id, item] : _state.facebookItems)
        if (item["kind"] == "og.likes" && item["object"] == fields["object"])
            return problem("(#3501) This is liked already. Original Action ID: " + id);
    return keep("og.likes", "me", fields);
}

QJsonObject Facebook::keep(const QString &kind, const QString &where, const Fields &fields) {
    const QString id = _state.newId();
    QJsonObject &item = _state.facebookItems[id];
    for (const auto &[name, value] : fields.asKeyValueRange())
        if (name != "access_token" && name != "method")
            item[name] = value;
    // Set after the form's fields, so that a field named "kind" or "where" can't replace them;
    // read() and like() search by "kind".
    item["kind"] = kind;
    item["where"] = where;
    return {{"id", id}};
}

QJsonObject Facebook::account() const {
    const JsonReader known = _catalogue.facebook.object("owner");
    QJsonObject account = person(owner());
    account["username"] = (owner().firstName + '.' + owner().lastName).toLower();
    account["gender"] = known.text("gender");
    // These two appear only when their permission is granted; the other fields need none.
    for (const auto &[permission, name] : {std::pair("email", "email"), {"user_birthday", "birthday"}})
        if (isAllowed(permission))
            account[name] = known.text(name);
    QJsonArray permissions;
    // Declined permissions are listed as well, with their status.
    for (const auto &[name, status] : _state.permissions)
        permissions << QJsonObject{{"permission", name}, {"status", status}};
    account["permissions"] = QJsonObject{{"data", permissions}};
    return account;
}

QJsonObject Facebook::ofPhone() const {
    QJsonObject owner = account();
    // The phone gets both lists whether or not "user_friends" is granted; only read() asks for
    // that.
    owner["friends"] = friends(true);
    owner["invitable_friends"] = friends(false);
    return owner;
}

QJsonObject Facebook::person(const Rival &person) const {
    return {{"id", _catalogue.facebookId(person)},
            {"name", person.fullName()},
            {"first_name", person.firstName},
            {"last_name", person.lastName},
            {"picture", QJsonObject{{"data", QJsonObject{{"url", _records.portrait(person)}}}}}};
}

QJsonArray Facebook::friends(bool playing) const {
    QJsonArray found;
    const auto take = [&](const Rival &other) {
        const Player *const player = _state.player(other.id);
        // Somebody without a player in the state counts as not playing, just like a player who has
        // not joined.
        if ((player && player->hasJoined) == playing)
            found << person(other);
    };
    for (const QString &id : _catalogue.facebook.texts("friends"))
        take(*_catalogue.rival(id));
    // The first user is the owner, who is no friend of his own. The list must therefore never be
    // empty.
    std::for_each(_catalogue.facebookUsers.begin() + 1, _catalogue.facebookUsers.end(), take);
    return found;
}

// A permission that was never asked for is treated like a declined one.
bool Facebook::isAllowed(const QString &permission) const {
    const auto known = _state.permissions.find(permission);
    return known != _state.permissions.end() && known->second == "granted";
}

} // namespace backend
