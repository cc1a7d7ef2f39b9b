/*
 * Plays the part of Facebook's SDK: sheets take the place of its dialogs, and a server at the
 * address given to init() takes the place of its service. Three things are remembered: whether a
 * session is open, the token for signed requests, and the player's account with friends and
 * permissions. Most calls first make sure that the account is known, then ask the player if
 * needed, then send. Only the open session is stored between runs; token and account are fetched
 * anew.
 */
#include "PlayedFacebook.h"

#include "noteSent.h"
#include "platform/data/Json.h"
#include "platform/files/StorageManager.h"
#include "platform/net/HttpTransport.h"
#include "Sheets.h"

#include <QJsonDocument>
#include <QUrlQuery>

namespace {

constexpr auto SERVICE = "Facebook", STORE_KEY = "playedFacebook";

QString wordsFor(const QString &permission) {
    static const std::map<QString, const char *> WORDS{{"email", "see your e-mail address"},
                                                       {"user_birthday", "see your birthday"},
                                                       {"user_friends", "see your friends"},
                                                       {"publish_actions", "post on your wall"}};
    const auto known = WORDS.find(permission);
    // An unknown permission is asked for by its own name.
    return known == WORDS.end() ? permission : known->second;
}

QStringList permissionsOf(const QJsonObject &account, const QStringList &statuses) {
    QStringList names;
    // The account lists its permissions as {"data": [{"permission": ..., "status": ...}]}. If a
    // level is missing, the array is empty and so is the result.
    for (const QJsonValue &each : account["permissions"]["data"].toArray())
        if (statuses.contains(each["status"].toString()))
            names << each["permission"].toString();
    return names;
}

QStringList without(QStringList all, const QStringList &known) {
    all.removeIf([&](const QString &each) { return known.contains(each); });
    return all;
}

void end(const FacebookBridge::SessionAnswer &answer, SheetAnswer::Ending ending) {
    // The three values say whether it worked, whether the player cancelled, and what went wrong.
    // The last is empty unless the sheet failed.
    answer(ending == SheetAnswer::Chosen, ending == SheetAnswer::Cancelled,
           ending == SheetAnswer::Failed ? "Facebook has a problem" : QString());
}

// What a dialog that sent nothing tells.
QJsonObject nothingSent(SheetAnswer::Ending ending) {
    // An empty object stands for a failure, so that callers can tell it from a player who changed
    // their mind.
    return ending == SheetAnswer::Failed ? QJsonObject() : QJsonObject{{"cancel", true}};
}

} // namespace

void PlayedFacebook::init(const QString &appId, const QString &) {
    // The id of the app is used as the address that every path is appended to.
    _address = appId;
    _isOpen = StorageManager::instance().exists(STORE_KEY);
    // A session left open by an earlier run needs a new token, which logging in without decisions
    // brings together with the account. Otherwise the account alone is enough.
    if (_isOpen)
        logIn({}, [] {});
    else
        learn();
}

void PlayedFacebook::send(const QString &path, QJsonObject fields, const QString &method, Answer answer) const {
    // Each request goes out as a POST; the method that is meant travels as a field, so even a
    // "GET" can carry the token in its form.
    fields["method"] = method;
    fields["access_token"] = _token; // in the form, since addresses get into logs
    HttpTransport::instance().send({.method = HttpRequest::Post, .url = _address + path, .fields = fields},
                                   [answer = std::move(answer)](const HttpAnswer &given) {
                                       // An answer that is no JSON object arrives as an empty one,
                                       // which the callers treat as a failure.
                                       answer(parseJson(given.text()).value_or(QJsonValue()).toObject());
                                   });
}

void PlayedFacebook::sendSigned(const QString &path, const QJsonObject &fields, const QString &method, Answer answer) {
    // The token may be missing although the session is open, for example while the log-in started
    // by init() is still under way. One is fetched first, and the request follows.
    if (_token.isEmpty())
        return logIn({}, [=, this] { send(path, fields, method, answer); });
    send(path, fields, method, std::move(answer));
}

void PlayedFacebook::logIn(const Decisions &decisions, std::function<void()> done) {
    // Decisions go as lists with commas, such as "email,user_friends". Both are empty when just a
    // token is wanted, which adds no new decision.
    send("account/log-in", {{"granted", decisions.granted.join(',')}, {"declined", decisions.declined.join(',')}},
         "POST", [this, done = std::move(done)](const QJsonObject &answer) {
             _token = answer["access_token"].toString();
             // Without a token the answer holds no account to trust, so the one known before
             // stays.
             if (!_token.isEmpty())
                 _owner = answer["owner"].toObject();
             done();
         });
}

void PlayedFacebook::learn(std::function<void()> done) {
    send("account", {}, "GET", [this, done = std::move(done)](const QJsonObject &account) {
        // A failed request keeps the old account rather than wiping it. done is called either way,
        // so callers have to look at _owner themselves.
        if (!account.isEmpty())
            _owner = account;
        done();
    });
}

void PlayedFacebook::whenKnown(std::function<void()> done) {
    // Calls done at once when the account is there, and after a request otherwise.
    _owner.isEmpty() ? learn(std::move(done)) : done();
}

QJsonArray PlayedFacebook::people(const QStringList &ids) const {
    const QJsonArray invitable = _owner["invitable_friends"].toArray();
    // No ids means that the player is to choose, and the choice is among those who can be invited.
    if (ids.isEmpty())
        return invitable;
    QJsonArray found;
    // Ids may belong to friends who play already or to people who can be invited, so both lists
    // are searched. The result has the order of the lists, not that of the ids.
    for (const QJsonArray &list : {_owner["friends"].toArray(), invitable})
        for (const QJsonValue &person : list)
            if (ids.contains(person["id"].toString()))
                found << person;
    return found;
}

void PlayedFacebook::askFor(QStringList permissions, Decisions made, std::function<void(const Decisions &)> done) {
    // One sheet for each permission: every answer calls this again with one fewer, until none is
    // left or a sheet fails. With nothing to ask, done is called at once and no sheet appears.
    if (permissions.isEmpty() || made.hasFailed)
        return done(made);
    const QString next = permissions.takeFirst();
    Sheets::instance().ask({.service = SERVICE, .text = "May the game " + wordsFor(next) + '?', .choices = {"Allow"}},
                           [=](const SheetAnswer &given) mutable {
                               (given.ending == SheetAnswer::Chosen ? made.granted : made.declined) << next;
                               made.hasFailed = given.ending == SheetAnswer::Failed;
                               askFor(permissions, made, done);
                           });
}

void PlayedFacebook::openSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer, bool) {
    // An open session is reported as a success without asking again.
    if (_isOpen)
        return later(std::move(answer), true, false, QString());
    whenKnown([=, this] {
        // Still empty if the server could not be reached, and then there is no name to ask with.
        if (_owner.isEmpty())
            return end(answer, SheetAnswer::Failed);
        const auto open = [=, this](const Decisions &decisions) {
            if (decisions.hasFailed)
                return end(answer, SheetAnswer::Failed);
            logIn(decisions, [=, this] {
                // The token decides whether the session is open. It is stored by the mere presence
                // of the key, which init() looks for.
                _isOpen = !_token.isEmpty();
                if (_isOpen)
                    StorageManager::instance().storeObject(STORE_KEY, true);
                end(answer, _isOpen ? SheetAnswer::Chosen : SheetAnswer::Failed);
            });
        };
        Sheets::instance().ask(
            {.service = SERVICE,
             .text = "The game would like to know who you are.",
             .choices = {"Continue as " + _owner["name"].toString()}},
            [=, this](const SheetAnswer &given) {
                if (given.ending != SheetAnswer::Chosen)
                    return end(answer, given.ending);
                // Permissions decided before are left out, declined ones too, so a player who said
                // no is not asked at each sign-in.
                askFor(without(permissions, permissionsOf(_owner, {"granted", "declined"})), {}, open);
            });
    });
}

void PlayedFacebook::reauthorizeSessionWithReadPermissions(const QStringList &permissions, SessionAnswer answer) {
    whenKnown([=, this] {
        // Here just the granted ones are left out. If "email" was granted and "user_friends"
        // declined, this asks for "user_friends" once more, while opening a session would ask for
        // neither.
        askFor(without(permissions, permissionsOf(_owner, {"granted"})), {}, [=, this](const Decisions &decisions) {
            if (decisions.hasFailed)
                return end(answer, SheetAnswer::Failed);
            // Cancelled means that something was declined and nothing granted. One yes out of two
            // is a success, and so is having nothing left to ask. The decisions are sent in each
            // of these cases.
            const bool isRefused = decisions.granted.isEmpty() && !decisions.declined.isEmpty();
            logIn(decisions, [=] { end(answer, isRefused ? SheetAnswer::Cancelled : SheetAnswer::Chosen); });
        });
    });
}

void PlayedFacebook::reauthorizeSessionWithPublishPermissions(const QStringList &permissions, SessionAnswer answer) {
    // Publishing needs no path of its own, as the sheets ask for any permission by name.
    reauthorizeSessionWithReadPermissions(permissions, std::move(answer));
}

void PlayedFacebook::closeSessionAndClearTokenInformation() {
    // The account stays known, so the next sign-in can greet the player by name without fetching
    // it.
    _isOpen = false;
    _token.clear();
    // init() goes by the presence of this key, so one that cannot be removed would open the
    // session again.
    if (StorageManager::instance().exists(STORE_KEY) && !StorageManager::instance().remove(STORE_KEY))
        qWarning("The next run will take the player for signed in at Facebook");
}

void PlayedFacebook::requestWithGraphPath(const QString &path, const QJsonObject &parameters, const QString &method,
                                          Answer answer) {
    // Without a session the answer is an empty object, and nothing is asked or sent.
    if (!_isOpen)
        return later(std::move(answer), QJsonObject());
    whenKnown([=, this] {
        // Deletions, which also come as a batch, are always allowed.
        const bool isPost = method == "POST" && !parameters.contains("batch");
        // Refused here in the form of an error from the service, without a request or a note.
        if (isPost && !permissionsOf(_owner, {"granted"}).contains("publish_actions"))
            return answer({{"error", QJsonObject{{"message", "(#200) The player has not allowed to post."}}}});
        // Reading changes nothing and is not noted; posts and deletions are.
        if (method != "GET")
            noteSent(SERVICE, method + ' ' + path + ' ' + QJsonDocument(parameters).toJson(QJsonDocument::Compact));
        sendSigned(path, parameters, method, answer);
    });
}

void PlayedFacebook::dialog(const QString &method, const QJsonObject &parameters, Answer answer) {
    if (!_isOpen)
        return later(std::move(answer), QJsonObject());
    whenKnown([=, this] {
        // Whatever is not a request to friends is treated as a post on a wall.
        method == "apprequests" ? askForRequest(parameters, answer) : askForPost(parameters, answer);
        // Runs while the sheet is open. The sheet's callback has its own copy of the people, so a
        // new account does not shift the places picked.
        learn(); // somebody may join before the next time
    });
}

void PlayedFacebook::askForRequest(const QJsonObject &request, const Answer &answer) {
    constexpr int NAMED = 5;
    const QStringList to = request["to"].toString().split(',', Qt::SkipEmptyParts);
    const bool isOpen = to.isEmpty(); // the player picks them here
    const QJsonArray people = this->people(to);
    QStringList names;
    for (const QJsonValue &person : people)
        names << person["name"].toString();
    // With seven people, five are named, followed by " and 2 more".
    const QString more = names.size() > NAMED ? " and " + QString::number(names.size() - NAMED) + " more" : QString();
    const QString title = isOpen ? "Who shall get this request?" : "To " + names.mid(0, NAMED).join(", ") + more;
    Sheets::instance().ask({.service = SERVICE,
                            .text = title + "\n\n" + request["message"].toString(),
                            .choices = {"Send"},
                            .people = isOpen ? names : QStringList()},
                           [=, this](const SheetAnswer &given) {
                               // Starts with the people given by the game. If the player picks,
                               // that list is empty and the places chosen in the sheet are turned
                               // into ids; they fit because names and people have the same order.
                               QStringList ids = to;
                               for (const int place : given.people)
                                   ids << people.at(place)["id"].toString();
                               // Agreeing without picking anybody sends nothing either, and is
                               // told as cancelled.
                               if (given.ending != SheetAnswer::Chosen || ids.isEmpty())
                                   return answer(nothingSent(given.ending));
                               noteSent(SERVICE, "request to " + ids.join(',') + ": " + request["message"].toString());
                               QJsonObject sent = request;
                               sent["to"] = ids.join(',');
                               sendSigned("me/apprequests", sent, "POST", [=](const QJsonObject &told) {
                                   // An answer without a request id, such as an error, is passed
                                   // on as it is.
                                   if (!told.contains("request"))
                                       return answer(told);
                                   // The game gets the result as a query, as if from the address a
                                   // web dialog returns to: "request" first, then "to[0]", "to[1]"
                                   // and so on.
                                   QUrlQuery params{{"request", told["request"].toString()}};
                                   for (int i = 0; i < ids.size(); ++i)
                                       params.addQueryItem("to[" + QString::number(i) + ']', ids[i]);
                                   answer({{"params", params.toString(QUrl::FullyEncoded)}});
                               });
                           });
}

void PlayedFacebook::askForPost(const QJsonObject &post, const Answer &answer) {
    const QString to = post["to"].toString();
    // For somebody on neither list at(0) is undefined, and the name stays empty.
    const QString wall = to.isEmpty() ? "your wall" : "the wall of " + people({to}).at(0)["name"].toString();
    QStringList lines("On " + wall + ':');
    for (const char *part : {"message", "name", "caption", "description", "link"})
        if (const QString line = post[part].toString().trimmed(); !line.isEmpty())
            lines << line;
    Sheets::instance().ask(
        {.service = SERVICE, .text = lines.join("\n\n"), .choices = {"Post"}, .pictureUrl = post["picture"].toString()},
        [=, this](const SheetAnswer &given) {
            if (given.ending != SheetAnswer::Chosen)
                return answer(nothingSent(given.ending));
            // mid(1) drops the heading "On ...:", as the note names the wall itself.
            noteSent(SERVICE, "post on " + wall + ": " + lines.mid(1).join(" | "));
            sendSigned((to.isEmpty() ? "me" : to) + "/feed", post, "POST", [=](const QJsonObject &told) {
                // A post that worked is told as "post_id=" with its id; any other answer goes on
                // unchanged, so the game sees the error.
                answer(told.contains("id") ? QJsonObject{{"params", "post_id=" + told["id"].toString()}} : told);
            });
        });
}
