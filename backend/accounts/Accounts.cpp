/*
 * Makes accounts, signs players in and changes or links what belongs to them. addTo() enters the
 * operations, and most find their player by the token in the call, by an address or by a Facebook
 * id. Creating and authenticating both end in signIn(), which issues a token and notes the player
 * under the device, where accountsOn() finds the account again. A new address first waits in
 * waitingEmail and joins the verified ones through verify(), either after a while or at once when
 * Facebook vouches for it.
 */
#include "accounts/Accounts.h"

#include "accounts/Shapes.h"
#include "lumosdk/constants/LumoSdkErrors.h"
#include "lumosdk/server/LumoUtils.h"
#include "state/Time.h"

#include <QRegularExpression>
#include <QUuid>

namespace backend {

namespace {

constexpr int MAIL_READ_AFTER = 60; // seconds

// Acts as if the player had opened the mail a minute after it was sent: an address waiting since
// 1000 is verified from 1060 on. No timer does this. It happens when authenticate() or
// initialise() next looks.
void readMail(Player &player) {
    if (now() >= player.waitingSince + MAIL_READ_AFTER)
        Accounts::verify(player);
}

QString newToken(Player &player) {
    // Added to the others, so that signing in on one device leaves the rest signed in. The newest
    // token is the last.
    player.tokens << QUuid::createUuid().toString(QUuid::Id128);
    return player.tokens.last();
}

QString deviceOf(const Call &call) {
    const QJsonValue ids = call.json("deviceIds");
    // Prefers the plain field, then "ID" in the JSON, then "IDFV". The result is empty if none was
    // sent.
    return call.has("deviceId") ? call.text("deviceId") : ids["ID"].toString(ids["IDFV"].toString());
}

} // namespace

void Accounts::addTo(Operations &platform, Operations &game) {
    platform["POST /client/device/init"] = [this](const Call &call) { return accountsOn(deviceOf(call)); };
    platform["POST /realtime/subscribe"] = [this](const Call &call) -> QJsonObject {
        return {{"channel", _live.channelOf(call.player())}};
    };
    platform["POST /client/init"] = [this](const Call &call) { return initialise(call); };
    platform["POST /user/email/check"] = [this](const Call &call) -> QJsonObject {
        // An address that still waits to be verified counts as taken as well.
        if (withEmail(call.text("email")))
            throw Refusal{LumoSdkErrors::USERNAME_ALREADY_TAKEN};
        return {{"email", call.text("email")}};
    };
    platform["POST /user/account/create"] = [this](const Call &call) { return create(call); };
    platform["POST /user/account/authenticate"] = [this](const Call &call) { return authenticate(call); };
    platform["POST /user/account/logout"] = [](const Call &call) -> QJsonObject {
        // Drops only the token that was sent, so other devices stay signed in.
        call.player().tokens.removeAll(call.text("authToken"));
        return {};
    };
    platform["POST /user/*/update"] = [this](const Call &call) { return update(call); };
    platform["POST /user/account/pairing/add"] = [this](const Call &call) { return pair(call); };
    platform["POST /user/account/pairing/delete"] = [this](const Call &call) { return unpair(call); };
    platform["POST /user/account/password/update"] = [](const Call &call) -> QJsonObject {
        Player &player = call.player();
        if (player.emails.isEmpty())
            throw Refusal{LumoSdkErrors::REQUIRE_VERIFIED_EMAIL};
        player.passwordHash = call.text("newPasswordHash");
        return {};
    };
    platform["POST /tracking/event/batch"] = [](const Call &) { return QJsonObject(); };

    // Shared by both mail operations: it refuses bad or unknown addresses and returns the player.
    // No mail is sent.
    const auto sendMail = [this](const Call &call) {
        if (!LumoUtils::isValidEmailAddress(call.text("email")))
            throw Refusal{LumoSdkErrors::INVALID_EMAIL};
        if (Player *player = withEmail(call.text("email")))
            return player;
        throw Refusal{LumoSdkErrors::USER_NOT_FOUND};
    };
    game["POST user/verify-email/"] = [sendMail](const Call &call) {
        sendMail(call); // and the one before it is opened all the same
        return QJsonObject();
    };
    game["POST user/passwordemail/"] = [sendMail](const Call &call) {
        // Without a password, the next authenticate() with a verified address adopts the one it is
        // given.
        sendMail(call)->passwordHash.clear();
        return QJsonObject();
    };
}

// With a Facebook account, its address replaces the one in the call. A sign-up that was begun on
// this device and not finished is taken up again, so this has to be checked before the refusals
// for addresses and accounts in use.
QJsonObject Accounts::create(const Call &call) {
    const JsonReader facebookAccount = call.has("fbToken") ? _facebook.accountOf(call.text("fbToken")) : JsonReader();
    const QString facebookId = facebookAccount.text("id"),
                  email = facebookId.isEmpty() ? call.text("email") : facebookAccount.text("email");
    if (!email.isEmpty() && !LumoUtils::isValidEmailAddress(email))
        throw Refusal{LumoSdkErrors::INVALID_EMAIL};
    if (Player *const owner = facebookId.isEmpty() ? withEmail(email) : withFacebook(facebookId);
        owner && isBeingMade(*owner, deviceOf(call)))
        return signIn(*owner, deviceOf(call));
    // The code tells whether the owner has verified the address or is still waiting to.
    if (const Player *owner = withEmail(email))
        throw Refusal{owner->emails.contains(email) ? LumoSdkErrors::USER_ALREADY_EXISTS
                                                    : LumoSdkErrors::UNVERIFIED_USER_ALREADY_EXISTS};
    if (withFacebook(facebookId))
        throw Refusal{LumoSdkErrors::USER_ALREADY_EXISTS};
    Player &player = _state.addPlayer(_state.newId());
    // A name equal to the given one marks it as not yet chosen, which is what rename() goes by.
    player.username = player.givenUsername();
    player.locale = call.text("locale");
    player.waitingEmail = email;
    player.waitingSince = player.created = now();
    // Has to follow the setting of waitingEmail, as connect() verifies that address if Facebook
    // has the same one.
    if (!facebookId.isEmpty())
        connect(player, facebookAccount);
    return signIn(player, deviceOf(call));
}

bool Accounts::isBeingMade(const Player &player, const QString &device) {
    // An empty device is ruled out before the lookup, which would otherwise create an entry for
    // it.
    return !player.hasJoined && !device.isEmpty() && _state.devices[device].contains(player.id);
}

void Accounts::verify(Player &player) {
    // The newest address goes to the front, where accountsOn() takes the one it shows. With none
    // waiting, nothing happens.
    if (!player.waitingEmail.isEmpty())
        player.emails.prepend(std::exchange(player.waitingEmail, {}));
}

QJsonObject Accounts::signIn(Player &player, const QString &device) {
    const QString token = newToken(player);
    player.lastSeen = now();
    QStringList &known = _state.devices[device];
    // Keeps the latest player first and each only once: if A signs in where the list is B, A, it
    // becomes A, B.
    known.removeAll(player.id);
    known.prepend(player.id);
    QJsonObject me = shapes::me(player);
    me["authToken"] = token;
    me["isNewAppUser"] = !player.hasJoined;
    return me;
}

// There are three ways in, tried in this order: a Facebook token, a token of the player's own, and
// an address with a password.
QJsonObject Accounts::authenticate(const Call &call) {
    if (call.has("fbToken"))
        return signIn(authenticateWithFacebook(call), deviceOf(call));
    if (!call.has("email"))
        return signIn(call.player(), deviceOf(call)); // with the token of an account that the device knows
    Player *const player = withEmail(call.text("email"));
    if (!player)
        throw Refusal{LumoSdkErrors::USER_NOT_FOUND};
    // Comes before the check below, because the address may have waited long enough by now.
    readMail(*player);
    if (!player->emails.contains(call.text("email")))
        throw Refusal{LumoSdkErrors::REQUIRE_VERIFIED_EMAIL};
    const QString passwordHash = call.text("passwordHash");
    // An account starts without a password, and takes the first one that is sent. An empty one is
    // still refused below.
    if (player->passwordHash.isEmpty())
        player->passwordHash = passwordHash;
    if (player->passwordHash != passwordHash || player->passwordHash.isEmpty())
        throw Refusal{LumoSdkErrors::INVALID_PASSWORD};
    return signIn(*player, deviceOf(call));
}

// A Facebook id that is already linked is enough. Otherwise the player with the same address is
// linked, but only if the call names that address in emailToPair. A token without an account ends
// as USER_NOT_FOUND, since both lookups return nothing for empty text.
Player &Accounts::authenticateWithFacebook(const Call &call) {
    const JsonReader account = _facebook.accountOf(call.text("fbToken"));
    if (Player *const known = withFacebook(account.text("id")))
        return *known;
    const QString email = account.text("email");
    Player *const player = withEmail(email);
    if (!player)
        throw Refusal{LumoSdkErrors::USER_NOT_FOUND};
    if (call.text("emailToPair") != email)
        throw Refusal{LumoSdkErrors::ACCOUNT_CONFLICT};
    connect(*player, account);
    return *player;
}

void Accounts::connect(Player &player, const JsonReader &facebookAccount) {
    player.facebookId = facebookAccount.text("id");
    // Names that the player already has are not overwritten.
    if (player.firstName.isEmpty()) {
        player.firstName = facebookAccount.text("first_name");
        player.lastName = facebookAccount.text("last_name");
    }
    if (player.waitingEmail == facebookAccount.text("email")) // which Facebook has verified
        verify(player);
}

QJsonObject Accounts::update(const Call &call) {
    Player &player = call.player();
    if (call.id != player.id)
        throw Refusal{LumoSdkErrors::INVALID_INPUT};
    // Comes first, so that a refused name leaves the other fields unchanged too.
    if (call.has("username"))
        rename(_state, player, call.text("username"));
    // The references lead into the player, so assigning to one changes the player directly. A
    // field that is sent empty clears the value, while one that is missing leaves it alone.
    const std::pair<const char *, QString &> changeable[]{
        {"firstName", player.firstName},     {"lastName", player.lastName},   {"location", player.location},
        {"description", player.description}, {"birthdate", player.birthdate}, {"gender", player.gender},
    };
    for (const auto &[name, field] : changeable)
        if (call.has(name))
            field = call.text(name);
    return {{"user", shapes::me(player)}};
}

// A name can be chosen once: after it differs from the given one, it is locked. Sending the
// current name again is accepted. Valid names have 2 to 25 characters, a small letter followed by
// 1 to 24 more.
void Accounts::rename(State &state, Player &player, const QString &name) {
    static const QRegularExpression valid(QRegularExpression::anchoredPattern("[a-z][a-z0-9_.]{1,24}"));
    if (name == player.username)
        return;
    if (player.username != player.givenUsername())
        throw Refusal{LumoSdkErrors::USERNAME_LOCKED};
    if (!valid.match(name).hasMatch() || name.startsWith("lumo_"))
        throw Refusal{LumoSdkErrors::INVALID_INPUT};
    if (state.find([&](const Player &other) { return other.username == name; }))
        throw Refusal{LumoSdkErrors::USERNAME_ALREADY_TAKEN};
    player.username = name;
}

QJsonObject Accounts::pair(const Call &call) {
    Player &player = call.player();
    const QString email = call.text("email");
    const JsonReader account = call.has("fbToken") ? _facebook.accountOf(call.text("fbToken")) : JsonReader();
    const QString facebookId = account.text("id");
    if (facebookId.isEmpty() && !LumoUtils::isValidEmailAddress(email))
        throw Refusal{LumoSdkErrors::INVALID_EMAIL};
    // A match with the player's own account is let through here, for the next check to judge.
    if (const Player *owner = facebookId.isEmpty() ? withEmail(email) : withFacebook(facebookId);
        owner && owner != &player)
        throw Refusal{LumoSdkErrors::LINKED_TO_ANOTHER_ACCOUNT};
    // An address that is still waiting is not yet linked, so sending it again passes and restarts
    // its wait.
    if (player.emails.contains(email) || (!facebookId.isEmpty() && player.facebookId == facebookId))
        throw Refusal{LumoSdkErrors::ALREADY_LINKED};
    if (!facebookId.isEmpty()) {
        connect(player, account);
    } else {
        player.waitingEmail = email;
        player.waitingSince = now();
    }
    return {{"pendingReminders", shapes::reminders(player)}};
}

QJsonObject Accounts::unpair(const Call &call) {
    Player &player = call.player();
    const QString email = call.text("email");
    const bool isFacebook = call.has("facebookId");
    // Counts verified addresses plus one for Facebook: one address with Facebook makes 2 and may
    // lose either, one address alone makes 1 and is refused. A waiting address doesn't count.
    if (player.emails.size() + !player.facebookId.isEmpty() < 2)
        throw Refusal{LumoSdkErrors::NEED_FALLBACK_EMAIL}; // else nobody could sign in any more
    if (isFacebook && player.facebookId == call.text("facebookId"))
        player.facebookId.clear();
    player.emails.removeAll(email);
    return {{"user", shapes::me(player)}, {"pendingReminders", shapes::reminders(player)}};
}

// Gathers the player's contacts and the people in them, then sends only the parts named in
// "fields".
QJsonObject Accounts::initialise(const Call &call) {
    Player &player = call.player();
    readMail(player);
    const QStringList wanted = call.list("fields");
    QJsonObject answer, users{{player.id, shapes::me(player)}}, contacts;
    // The player is in users from the start, and each contact adds its other side, so that no
    // contact refers to somebody the client lacks.
    for (const auto &[id, contact] : _state.contacts)
        if (contact.has(player.id)) {
            const Player &other = _state.players[contact.other(player.id)];
            users[other.id] = shapes::user(other);
            contacts[id] = shapes::contact(contact, player.id);
        }
    if (wanted.contains("users"))
        answer["users"] = users;
    if (wanted.contains("contacts"))
        answer["contacts"] = contacts;
    if (wanted.contains("app")) { // some of these people also wait in the music quiz
        constexpr qsizetype MOST = 3;
        // The count follows the contacts but stops at 3: one contact gives 1, five give 3.
        answer["app"] = QJsonObject{
            {"Cadenzo", QJsonObject{{"appName", "Cadenzo"}, {"nbPendingEvents", std::min(contacts.size(), MOST)}}}};
    }
    if (wanted.contains("channel"))
        answer["channel"] = _live.channelOf(player);
    if (wanted.contains("pendingReminders"))
        answer["pendingReminders"] = shapes::reminders(player);
    return answer;
}

// Lists accounts in the order that signIn() keeps, the latest first, and skips ids that no longer
// lead to a player.
QJsonObject Accounts::accountsOn(const QString &device) {
    QJsonArray accounts;
    for (const QString &id : _state.devices[device])
        if (Player *const player = _state.player(id)) {
            QJsonObject account = shapes::user(*player);
            // The first verified address, or the waiting one if none is verified.
            account["email"] = player->emails.value(0, player->waitingEmail);
            account["lastConnectionTime"] = player->lastSeen;
            account["loginMethods"] = QJsonArray{"Password"};
            // Only an account whose making was interrupted comes with a token, so that it can be
            // continued without a password. The others have to authenticate.
            if (isBeingMade(*player, device)) {
                account["authToken"] = player->tokens.isEmpty() ? newToken(*player) : player->tokens.last();
                account["authAppId"] = shapes::APP;
            }
            accounts << account;
        }
    return {{"apps", QJsonArray()}, {"accounts", accounts}};
}

Player *Accounts::withEmail(const QString &email) {
    // Players with no waiting address hold an empty one, so an empty search would match the first
    // of them.
    if (email.isEmpty())
        return nullptr;
    return _state.find(
        [&](const Player &player) { return player.emails.contains(email) || player.waitingEmail == email; });
}

Player *Accounts::withFacebook(const QString &facebookId) {
    // Likewise, empty text would match any player without Facebook.
    if (facebookId.isEmpty())
        return nullptr;
    return _state.find([&](const Player &player) { return player.facebookId == facebookId; });
}

} // namespace backend
