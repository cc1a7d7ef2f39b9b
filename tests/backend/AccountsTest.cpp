/*
 * Plays the account requests of a game against the backend: signing up, signing in, choosing a
 * name, pairing with Facebook and logging out. `ann` comes ready from the fixture, and tests that
 * need a second player make a Visitor for the same backend. A refusal stands under "error" in the
 * answer, and its code is what most checks compare. Time moves only as a test advances the world's
 * clock, which decides whether an address counts as verified.
 */
#include "backend/Visitor.h"

struct Accounts : BackendTest {
    // Goes to the Facebook address of the backend's server directly, without a visitor and its
    // session.
    QJsonObject facebook(const QString &path, const QJsonObject &fields = {}) {
        return ask(backend.server.url(backend::Facebook::PATH + path), fields);
    }
};

TEST_F(Accounts, aNewPlayerGetsWhatTheGameNeeds) {
    const QJsonValue data = ann->data();
    const QJsonObject user = data["user"].toObject();
    EXPECT_EQ(user["id"].toString(), ann->id);
    EXPECT_EQ(user["login"].toString(), "lumo_" + ann->id);
    // Lower bounds, so that the starting playlists and coins can change without breaking the test.
    EXPECT_GE(user["playlists"].toArray().size(), 6);
    EXPECT_GT(user["cash"].toInt(), 0);
    EXPECT_TRUE(data["pvp"].toArray().isEmpty());
    EXPECT_GT(data["timestamp"].toDouble(), double(world.clock.wallTime()) / 1000);
}

TEST_F(Accounts, anAddressIsVerifiedByItsMailAndThenSignsIn) {
    const QJsonObject logIn{{"email", "ann@x.org"}, {"passwordHash", "abc"}};
    // Relies on the fixture having signed Ann up with this address and "abc". Even the right
    // password is refused until the address is verified.
    EXPECT_EQ(ann->platform("/user/account/authenticate", logIn)["error"], "REQUIRE_VERIFIED_EMAIL");
    // No request confirms the address; letting this time pass is enough.
    world.clock.advance(60'000);
    EXPECT_EQ(ann->platform("/user/account/authenticate", logIn)["userId"], ann->id);
    EXPECT_EQ(ann->platform("/user/account/authenticate", {{"email", "ann@x.org"}, {"passwordHash", "xyz"}})["error"],
              "INVALID_PASSWORD");
}

TEST_F(Accounts, refusalsHaveTheirCodes) {
    // Ben has no account here, so the last two cases fail for want of a session. The clock stands
    // still, which leaves Ann's address unverified, as the second case needs.
    Visitor ben(backend);
    const struct {
        QString path;
        QJsonObject fields;
        QString code;
    } cases[] = {
        {"/user/email/check", {{"email", "ann@x.org"}}, "ALREADY_TAKEN"},
        {"/user/account/create", {{"email", "ann@x.org"}}, "UNVERIFIED_USER_ALREADY_EXISTS"},
        {"/user/account/create", {{"email", "ann"}}, "INVALID_EMAIL"},
        {"/user/account/authenticate", {{"email", "who@x.org"}, {"passwordHash", "a"}}, "USER_NOT_FOUND"},
        {"/user/get", {{"userIds", QJsonArray{ann->id}}}, "AUTHENTICATION_FAILED"},
        {"/user/" + ann->id + "/update", {{"username", "annie"}}, "AUTHENTICATION_FAILED"},
    };
    for (const auto &[path, fields, code] : cases)
        EXPECT_EQ(ben.platform(path, fields)["error"].toString(), code) << qPrintable(path);
}

TEST_F(Accounts, anAccountIsMadeOnceAlsoWhenTheAnswerWasLost) {
    const auto create = [this](const QString &device) {
        // A new Visitor for each call, so that nothing but the device id links one attempt to the
        // next.
        return Visitor(backend).platform("/user/account/create", {{"email", "ben@x.org"}, {"deviceId", device}});
    };
    const QJsonObject first = create("of Ben");
    // The same device gets the account it has already made, as when it asks again after a lost
    // answer. Another device with the same address is refused.
    EXPECT_EQ(create("of Ben")["userId"], first["userId"]);
    EXPECT_EQ(create("another")["error"], "UNVERIFIED_USER_ALREADY_EXISTS");
    // Asks what the backend knows about Ben's device. Ann can send this, since the device id in
    // the fields is what counts.
    const auto known = [this] {
        const QJsonValue answer = ann->platform("/client/device/init", {{"deviceIds", QJsonObject{{"ID", "of Ben"}}}});
        return answer["accounts"][0].toObject();
    };
    Visitor ben(backend);
    // Ben signs in with the token that the device lookup hands out, without address or password.
    ben.token = known()["authToken"].toString();
    EXPECT_EQ(ben.platform("/user/account/authenticate")["userId"], first["userId"]);
    // From here on the account has a player. The repeated creation that worked above is now
    // refused, and the lookup no longer gives the token away.
    ben.game(&ServerCallManager::getOrCreateVasto, QJsonObject{{"authToken", ben.token}});
    EXPECT_EQ(create("of Ben")["error"], "UNVERIFIED_USER_ALREADY_EXISTS") << "by now somebody plays";
    EXPECT_FALSE(known().contains("authToken"));
}

TEST_F(Accounts, aNameIsChosenOnce) {
    const QString path = "/user/" + ann->id + "/update";
    // The order matters: the two refusals must not use up the single choice, so that "ann" still
    // succeeds and only the name after it is locked. "maya" is taken without any step here, so the
    // backend has to know that name from the start.
    EXPECT_EQ(ann->platform(path, {{"username", "Ann!"}})["error"], "INVALID_INPUT");
    EXPECT_EQ(ann->platform(path, {{"username", "maya"}})["error"], "ALREADY_TAKEN");
    EXPECT_EQ(ann->platform(path, {{"username", "ann"}})["user"].toObject()["username"], "ann");
    EXPECT_EQ(ann->platform(path, {{"username", "annie"}})["error"], "USERNAME_LOCKED");
}

TEST_F(Accounts, nobodyActsForAnother) {
    Visitor ben(backend);
    ben.signUp("ben@x.org");
    const auto data = [&](const QString &id) {
        // An answer without "error" reads as an empty text, which is how success looks below.
        return ben.game(&ServerCallManager::getUserData, id, QString(), QString())["error"].toString();
    };
    EXPECT_EQ(data(ben.id), "");
    EXPECT_EQ(data(ann->id), "AuthenticationFailed");
    EXPECT_EQ(data("1"), "UnknownUser");
    // The same request for his own id succeeded above, so the refusal now comes from the ended
    // session.
    ben.platform("/user/account/logout");
    EXPECT_EQ(data(ben.id), "AuthenticationFailed");
}

TEST_F(Accounts, aFacebookUserIsKnownAgain) {
    EXPECT_EQ(ann->platform("/user/account/authenticate", {{"fbToken", "555"}})["error"], "INVALID_FB_TOKEN");
    const QJsonObject token{{"fbToken", facebook("account/log-in")["access_token"]}};
    // The token itself is valid, unlike "555", but no account is paired with it yet.
    EXPECT_EQ(ann->platform("/user/account/authenticate", token)["error"], "USER_NOT_FOUND");
    // Taken before the pairing, so that the check measures the reward of 200 and not the starting
    // sum.
    const int cash = ann->data()["user"]["cash"].toInt();
    EXPECT_FALSE(ann->platform("/user/account/pairing/add", token).contains("error"));
    EXPECT_EQ(ann->data()["user"]["cash"].toInt(), cash + 200);
    Visitor ben(backend);
    EXPECT_EQ(ben.platform("/user/account/authenticate", token)["userId"], ann->id);
    EXPECT_EQ(ben.platform("/user/account/create", token)["error"], "USER_ALREADY_EXISTS");
    // Ben needs an account of his own before he can try to pair it. Until now he has merely signed
    // in to Ann's.
    ben.signUp("ben@x.org");
    EXPECT_EQ(ben.platform("/user/account/pairing/add", token)["error"], "LINKED_TO_ANOTHER_ACCOUNT");

    const QJsonObject paired{{"facebookId", facebook("account")["id"]}};
    // Facebook cannot be removed while Ann's address is unverified, as she would have no other way
    // to sign in; the clock below changes that.
    EXPECT_EQ(ann->platform("/user/account/pairing/delete", paired)["error"], "NEED_FALLBACK_EMAIL");
    world.clock.advance(60'000);
    ann->platform("/client/init", {{"fields", QJsonArray()}, {"appBuildKind", "x"}, {"timezoneOffset", 0}});
    EXPECT_FALSE(ann->platform("/user/account/pairing/delete", paired).contains("error"));
    // The same request was refused before; it succeeds now that Ann's pairing is gone.
    EXPECT_FALSE(ben.platform("/user/account/pairing/add", token).contains("error"));
    // By now the pairing is Ben's. The answer is not checked, only that Ann's coins stay as they
    // were after the first reward.
    ann->platform("/user/account/pairing/delete", paired);
    EXPECT_EQ(ann->data()["user"]["cash"].toInt(), cash + 200) << "the coins are given once";
}
