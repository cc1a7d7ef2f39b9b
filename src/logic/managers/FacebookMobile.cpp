/*
 * Turns the callbacks of the Facebook bridge into futures. Requests and dialogs start in
 * `patientRequest`, which fails them when no answer comes, and end in one of the two `endOf`
 * adapters, which sort answers into success, cancellation and error. Work that belongs to one
 * login hangs on `_ofSession`, which `logout` renews. The permissions last reported by the network
 * are kept here and decide whether something may be published.
 */
#include "logic/managers/FacebookMobile.h"

#include "logic/GameConfig.h"
#include "logic/GameConstants.h"
#include "lumosdk/utils/TriggerFuture.h"
#include "platform/data/Loose.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"

#include <QJsonArray>
#include <QJsonDocument>

namespace {

// Asked for when the caller names no fields.
const QStringList PROFILE{"name",  "first_name", "last_name", "username",   "birthday",
                          "email", "gender",     "locale",    "permissions"},
    FRIEND{"first_name", "last_name", "picture"};

QJsonObject only(const QStringList &fields) {
    return {{"fields", fields.join(',')}};
}

FacebookBridge::SessionAnswer endOf(const TriggerFuture<> &request) {
    return [request](bool success, bool userCancelled, const QString &error) {
        if (success)
            request.complete();
        else
            request.fail(userCancelled     ? LumoSdkErrors::CANCELLED_BY_USER
                         : error.isEmpty() ? LumoSdkErrors::FACEBOOK_ERROR
                                           : error);
    };
}

FacebookBridge::Answer endOf(const TriggerFuture<QJsonObject> &request) {
    return [request](const QJsonObject &answer) {
        // The error may be a plain string or an object with a `message`; both forms are read. An
        // empty answer counts as a failure too, and an error outweighs `cancel`.
        const QJsonValue error = answer["error"];
        const QString problem = error.isString() ? error.toString() : error["message"].toString();
        if (answer.isEmpty() || loose::flag(error))
            request.fail(problem.isEmpty() ? LumoSdkErrors::FACEBOOK_ERROR : problem);
        else if (loose::flag(answer["cancel"]))
            request.fail(LumoSdkErrors::CANCELLED_BY_USER);
        else
            request.complete(answer);
    };
}

QJsonObject fieldsOf(const IFacebook::WallPost &post) {
    return {{"message", post.message}, {"name", post.name},       {"picture", post.picture},
            {"link", post.link},       {"caption", post.caption}, {"description", post.description}};
}

} // namespace

// The clock behind the patience stands still while the application isn't active, so time spent
// elsewhere, as in a login outside of it, doesn't use it up.
FacebookMobile::FacebookMobile() {
    ApplicationEvents &application = ApplicationEvents::instance();
    _life.add(application.deactivated, [this] { _inFront.pause(); });
    _life.add(application.activated, [this] { _inFront.resume(); });
}

template <class T> TriggerFuture<T> FacebookMobile::patientRequest() {
    constexpr double SECOND = 1000;
    constexpr int PATIENCE = 120; // longer than anybody would read a question
    const TriggerFuture<T> request;
    // One tick a second, so the request fails after 120 seconds in front, however long the
    // application was away in between.
    const SlotPtr waiting = _inFront.every(SECOND, [request, left = PATIENCE]() mutable {
        if (--left == 0)
            request.fail(LumoSdkErrors::FACEBOOK_ERROR);
    });
    // Stops the ticking on success and failure alike; otherwise it would go on for a request that
    // is over.
    request.onResult([waiting] { waiting->remove(); });
    return request;
}

Future<QJsonObject> FacebookMobile::request(const QString &path, const QJsonObject &parameters, const QString &method) {
    const auto request = patientRequest<QJsonObject>();
    _bridge.requestWithGraphPath(path, parameters, method, endOf(request));
    return request;
}

Future<QJsonObject> FacebookMobile::openDialog(const QString &name, const QJsonObject &parameters) {
    const auto request = patientRequest<QJsonObject>();
    _bridge.dialog(name, parameters, endOf(request));
    return request;
}

// `_logIns` counts the logins that are waiting or have succeeded. It is raised before the error
// handler is attached, which lowers it again for each that fails.
Future<> FacebookMobile::loginWithFacebook() {
    const auto request = patientRequest<Nothing>();
    const Future<> logIn = _ofSession.safeFuture(request);
    ++_logIns;
    logIn.onError(_ofSession.guard([this] { --_logIns; }));
    const auto answer = [this, end = endOf(request)](bool success, bool userCancelled, const QString &error) {
        // Has to come before the test, as a failure lowers the count. If the only login ran out of
        // patience, the count went from 1 to 0, and a session that opens afterwards is closed
        // again. If a second attempt is waiting, the count is 1 and the session stays.
        end(success, userCancelled, error);
        if (_logIns == 0 && isLogIn())
            logout(); // it was opened too late, for somebody who has gone on without it
    };
    _bridge.openSessionWithReadPermissions(GameConstants::facebookReadPermissions, answer,
                                           GameConstants::instance().facebookIOS6FlowActivated);
    return logIn;
}

void FacebookMobile::logout() {
    // Renewed first, so that answers meant for the old session change neither the count nor the
    // permissions of the next one.
    _ofSession.renew();
    _logIns = 0;
    _permissions.clear();
    _bridge.closeSessionAndClearTokenInformation();
}

bool FacebookMobile::hasPermissions(const QStringList &permissions) const {
    // A permission that was never reported reads as empty and so isn't granted. An empty list
    // passes.
    return std::ranges::all_of(permissions, [this](const QString &name) { return _permissions[name] == "granted"; });
}

void FacebookMobile::storePermissions(const QJsonObject &permissions) {
    // Without a list nothing is known any more, so all are forgotten. With one, the statuses it
    // names are overwritten and the others stay.
    if (!permissions["data"].isArray())
        return _permissions.clear();
    for (const QJsonValue &each : permissions["data"].toArray())
        _permissions[each["permission"].toString()] = each["status"].toString();
}

Future<> FacebookMobile::askReadPermissions(const QStringList &permissions) {
    const auto request = patientRequest<Nothing>();
    _bridge.reauthorizeSessionWithReadPermissions(permissions, endOf(request));
    return checkPermissions(request, permissions);
}

Future<> FacebookMobile::askPublishPermissions(const QStringList &permissions) {
    const auto request = patientRequest<Nothing>();
    _bridge.reauthorizeSessionWithPublishPermissions(permissions, endOf(request));
    return checkPermissions(request, permissions);
}

// That the question was answered doesn't tell what was granted. So the permissions are fetched
// anew, `getMyUserInfo` stores them, and only then are they compared. If one is missing, the
// player counts as having refused.
Future<> FacebookMobile::checkPermissions(const Future<> &asked, const QStringList &permissions) {
    return asked.chain([this] { return getMyUserInfo({"permissions"}); }).chain([=, this] {
        return hasPermissions(permissions) ? Future<>::completed() : Future<>::failed(LumoSdkErrors::CANCELLED_BY_USER);
    });
}

Future<QJsonObject> FacebookMobile::getMyUserInfo(const QStringList &fields) {
    // Guarded, so that an answer arriving after a logout doesn't store the permissions of the
    // player who left.
    return request("me", only(fields.isEmpty() ? PROFILE : fields))
        .onSuccess(_ofSession.guard([this](const QJsonObject &me) {
            if (me.contains("permissions"))
                storePermissions(me["permissions"].toObject());
        }));
}

Future<QJsonObject> FacebookMobile::getUserInfo(const QString &facebookId, const QStringList &fields) {
    return request(facebookId, only(fields.isEmpty() ? PROFILE : fields));
}

Future<QJsonObject> FacebookMobile::getFriends() {
    return request("me/friends", only(FRIEND));
}
Future<QJsonObject> FacebookMobile::getInvitableFriends() {
    return request("me/invitable_friends", only(FRIEND));
}

Future<QJsonObject> FacebookMobile::inviteFriends(const QString &message, const QStringList &facebookIds,
                                                  const QJsonObject &data) {
    // Recipients go as one text with commas between the ids. `data` is added only when there is
    // some.
    QJsonObject invitation{{"message", message}, {"to", facebookIds.join(',')}, {"frictionless", "1"}};
    if (!data.isEmpty())
        invitation["data"] = data;
    return openDialog("apprequests", invitation);
}

void FacebookMobile::deleteInvites() {
    constexpr int BATCH_MAX_SIZE = 20; // the rest waits for the next time
    // First lists the invitations, then deletes them with a single POST that carries a JSON list
    // of DELETE calls. Of 45 listed, 20 go now and 25 remain. Entries without an id are passed
    // over, and with none left nothing is sent.
    request("me/apprequests").onSuccess([this](const QJsonObject &answer) {
        QJsonArray batch;
        for (const QJsonValue &invitation : answer["data"].toArray())
            if (const QString id = loose::text(invitation["id"]); !id.isEmpty() && batch.size() < BATCH_MAX_SIZE)
                batch << QJsonObject{{"method", "DELETE"}, {"relative_url", id}};
        if (!batch.isEmpty())
            request("me", {{"batch", QString::fromUtf8(QJsonDocument(batch).toJson(QJsonDocument::Compact))}}, "POST");
    });
}

// Opens a dialog, unlike `postWithGraphApi`, which sends the post directly and also passes on the
// `actions`.
Future<QJsonObject> FacebookMobile::post(const WallPost &post) {
    QJsonObject fields = fieldsOf(post);
    if (!post.to.isEmpty())
        fields["to"] = post.to;
    return openDialog("feed", fields);
}

Future<QJsonObject> FacebookMobile::postWithGraphApi(const WallPost &post) {
    QJsonObject fields = fieldsOf(post);
    fields["actions"] = post.actions;
    // Without a recipient the post goes to the player's own feed, "me/feed".
    return request((post.to.isEmpty() ? "me" : post.to) + "/feed", fields, "POST");
}

QString FacebookMobile::openGraphNameSpace() const {
    return GameConfig::FB_APP_NAMESPACE;
}

// Elsewhere the network itself asks for what is missing.
bool FacebookMobile::canPublish() const {
    return !DeviceFacts::instance().isAndroid() || hasPermissions(GameConstants::facebookPublishPermissions);
}

// Dropped without notice when publishing isn't allowed, whereas `likeOnFacebookAction` returns a
// failed future then.
void FacebookMobile::postOGAction(const QString &action, const QJsonObject &parameters) {
    if (canPublish())
        request("me/" + openGraphNameSpace() + ':' + action, parameters, "POST");
}

Future<QJsonObject> FacebookMobile::likeOnFacebookAction(const QJsonObject &parameters) {
    return canPublish() ? request("me/og.likes", parameters, "POST")
                        : Future<QJsonObject>::failed(LumoSdkErrors::FACEBOOK_ERROR);
}

void FacebookMobile::unlikeOnFacebookAction(const QString &likeId) {
    if (canPublish())
        request(likeId, {}, "DELETE");
}

void FacebookMobile::fetchLikePageOnFacebook(const QString &pageId) {
    // Pages are only added here. An answer without entries leaves the set as it was.
    request("me/likes/" + pageId).onSuccess([this](const QJsonObject &answer) {
        for (const QJsonValue &page : answer["data"].toArray())
            if (const QString id = loose::text(page["id"]); !id.isEmpty())
                _likedPages.insert(id);
    });
}
