/*
 * Plays signing up, logging in and coming back by tapping and typing in a running game, then
 * checks what stands on the stage and what the server was last asked. Folder and server belong to
 * the test and outlive the game, so a new start is the same device with the same accounts.
 * Refusals and outages are queued at the server before the tap that sends the request. Expected
 * words mostly come from translation keys, so they follow the loaded language.
 */
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/texts/TranslationManager.h"
#include "lumosdk/core/Lumo.h"
#include "main/Play.h"
#include "platform/clips/Clip.h"
#include "platform/device/ApplicationEvents.h"
#include "platform/device/DeviceFacts.h"
#include "support/unreadableTexts.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

namespace {

// No game runs until start(), so run must not be used before it. Tests that need several devices
// leave run empty and make a Play of their own; isHome() works for those too, as it asks the Game
// singleton.
struct SignUp : testing::Test {
    // Also serves as a restart: the old game ends first, then another opens the same folder and
    // server, so a stored account is found again. The callback sets the device's language and
    // keeps just the pointer, so pass a literal or something that lives as long.
    void start(const char *language = "en") {
        run.reset();
        run.emplace(server, folder.path(), QSize(640, 960),
                    [language](World &) { DeviceFacts::instance().locale = QLocale(language); });
    }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }
    // A field is a clip with its Text inside, under the name "text". The cast is not checked: a
    // field that is itself a Text, as on the forgotten-password screen, needs find() directly.
    QString typed(const QByteArray &field) const { return dynamic_cast<Text *>(run->find(field + ".text"))->text(); }
    bool says(const char *key) const { return run->says(TranslationManager::getText(key)); }
    void signUp(const QString &email) {
        run->choose("emailButton");
        run->type("emailTextfield", email);
        run->choose("goButton");
    }
    // The device remembers the account. Somebody else comes now.
    void logOut(double away = 1000) {
        // After a logout the known accounts are offered first; "tapHere" leads past them to the
        // choice that signUp() needs. A longer absence lets more of the game's time pass before
        // that tap.
        Game::instance().logout();
        run->wait(away);
        run->choose("tapHere");
    }
    // With a red frame; there is never more than one.
    QByteArray wrongField() const {
        // The names differ in one letter's case: "emailTextfield" belongs to signing up,
        // "emailTextField" to logging in. A lookup that throws means that the field is not there,
        // and the next is tried. The result is empty if no field is marked.
        for (const char *name : {"emailTextfield", "usernameTextfield", "emailTextField", "passwordTextField"})
            try {
                if (dynamic_cast<Clip *>(run->find(name))->currentLabel() == "wrong")
                    return name;
            } catch (const std::exception &) {
            }
        return {};
    }

    // Folder and server are declared before run, so they are destroyed after it; the game uses
    // both to its end.
    QTemporaryDir folder;
    backend::Backend server;
    std::optional<Play> run;
};

} // namespace

TEST_F(SignUp, aNewPlayerSignsUpAndFindsTheHomeListFromThenOn) {
    start();
    run->choose("emailButton");
    run->type("emailTextfield", "Ann.Lee+quiz@x.org");
    Play::press(Qt::Key_Return);
    // The suggestion is the part before the @ in small letters, without the dot and without what
    // follows the plus: "Ann.Lee+quiz" gives "annlee". The address itself keeps both and just
    // becomes lower case.
    EXPECT_EQ(typed("usernameTextfield"), "annlee") << "a suggestion";
    run->choose("goButton");
    EXPECT_TRUE(GameStage::textsIn(run->stage.root).join(' ').contains("ann.lee+quiz@x.org")) << "is it right?";
    run->chooseText("Yes");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["email"], "ann.lee+quiz@x.org");
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["username"], "annlee");
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["isPremium"], "false");
    // Nothing is typed after this start; the home list can come just from what the folder and the
    // server have kept.
    start();
    EXPECT_TRUE(isHome());
}

TEST_F(SignUp, theGameSpeaksTheLanguageOfTheDeviceOnceThePlayerIsKnown) {
    start("de");
    signUp("ann@x.org");
    // chooseText goes by the words shown, so "Ja" already proves that the question was put in
    // German. The second start checks the same for a stored player.
    run->chooseText("Ja");
    ASSERT_TRUE(isHome());
    start("de");
    EXPECT_EQ(TranslationManager::getCurrentLocale(), "de");
}

// The address is checked first, then the player is asked whether it is right, then the account is
// created. A refusal can come from either request, and the form must be usable after both.
TEST_F(SignUp, whoeverIsRefusedReadsWhyAndTriesAgain) {
    struct Case {
        QByteArray path;
        const char *code, *title, *body;
        // Left empty where the refusal is not about one field; then no red frame may be there.
        QByteArray wrongField = {};
    };
    const QByteArray check = "/platform/api/user/email/check", create = "/platform/api/user/account/create";
    const Case cases[]{
        {check, "INVALID_EMAIL", "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_POPUP_BODY", "emailTextfield"},
        {check, "INVALID_INPUT", "SERVER_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY"},
        {create, "INVALID_EMAIL", "INVALID_EMAIL_POPUP_TITLE", "INVALID_EMAIL_POPUP_BODY", "emailTextfield"},
        {create, "USERNAME_LOCKED", "UPDATE_ERROR_POPUP_TITLE", "USERNAME_LOCKED_POPUP_ERROR_BODY"},
    };
    start();
    signUp("ann@x.org");
    // "No" leads back to the filled form, so the cases below need no more than Go.
    run->chooseText("No");
    for (const Case &refusal : cases) {
        server.next(refusal.path, QJsonObject{{"error", refusal.code}});
        run->choose("goButton");
        // A refused check comes before the question, so there is nothing to confirm. A refused
        // creation is reached just after "Yes".
        if (refusal.path == create)
            run->chooseText("Yes");
        EXPECT_TRUE(says(refusal.title) && says(refusal.body)) << refusal.code;
        run->chooseText("OK");
        EXPECT_EQ(wrongField(), refusal.wrongField) << refusal.code;
    }
    run->type("emailTextfield", "a");
    run->choose("goButton");
    run->chooseText("Yes");
    EXPECT_TRUE(isHome());
}

TEST_F(SignUp, aServerThatIsAwayForAMomentLocksNobodyOut) {
    const HttpServer::Answer down("down", 503);
    for (const QString path : {"/version/", "/platform/api/client/init", "/game/user/get-create-vasto/"}) {
        const QTemporaryDir device;
        // The version is asked for at the start already. For that path one failure is queued
        // before the game is made and another for the sign-up, since a queued answer serves a
        // single request. The other paths fail once, during the sign-up.
        const bool isFirstAsked = path == "/version/";
        if (isFirstAsked)
            server.next(path, down);
        Play play(server, device.path());
        if (isFirstAsked)
            play.chooseText("OK");
        server.next(path, down);
        play.choose("emailButton");
        play.type("emailTextfield", path.section('/', -2, -2) + "@x.org");
        play.choose("goButton");
        play.chooseText("Yes");
        EXPECT_FALSE(isHome()) << path.toStdString();
        // OK has to try again by itself: nothing is typed or tapped between the message and the
        // home list.
        play.chooseText("OK");
        EXPECT_TRUE(isHome()) << path.toStdString();
    }
}

// Two ways out of a creation whose answer is lost: pressing Go again in the same game, as Ann
// does, and starting the game anew, as Bob does.
TEST_F(SignUp, lostAnswersLockNobodyOut) {
    constexpr auto CREATE = "/platform/api/user/account/create";
    start();
    loseAnswers(server, CREATE);
    signUp("ann@x.org");
    run->chooseText("Yes");
    EXPECT_TRUE(says("CREATION_ERROR_POPUP_BODY"));
    run->chooseText("OK");
    // The question about the address is not put a second time; Go alone must finish the sign-up.
    run->choose("goButton");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["username"], "ann");

    logOut();
    loseAnswers(server, CREATE);
    signUp("bob@x.org");
    run->chooseText("Yes");
    start();
    EXPECT_TRUE(run->says("bob@x.org")) << "there is no name yet";
    run->savePicture("WelcomeBackUnfinished");
    // Ann is known on this device too, but the account last begun comes first. Choosing it
    // finishes the sign-up without a password.
    run->choose("account1Button");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["email"], "bob@x.org");
    // Ann and Bob beside the rivals: trying again has made no second account for either.
    EXPECT_EQ(server.state.players.size(), 2 + server.catalogue.rivals.size());
}

// Leaves the game at later and later moments after "Yes", on a fresh device and server each time,
// until one moment is late enough for the sign-up to be complete. Whatever was reached, the next
// start must end at home with one account.
TEST_F(SignUp, whoLeavesMeanwhileIsInAfterTheNextStart) {
    QStringList ways{"unsent"};
    for (double moment = 100; ways.last() != "known"; moment += 700) {
        // Ends the search with a failure if no moment leads to a stored player.
        ASSERT_LT(moment, 60'000);
        const QTemporaryDir device;
        backend::Backend away;
        {
            Play play(away, device.path());
            play.choose("emailButton");
            play.type("emailTextfield", "ann@x.org");
            play.choose("goButton");
            // The network is set up just before "Yes", so moment decides how far the requests get.
            // It is taken away again before the next start, which need not be timed.
            away.network.emplace();
            play.tap(*play.text("Yes"));
            play.wait(moment);
            // The server has no new player yet, so there is no account to come back to. This is
            // the "unsent" that the list begins with.
            if (away.state.players.size() == away.catalogue.rivals.size())
                continue;
            // Asked while the game still runs, from the furthest stage back: a stored player is
            // "known", an account without one is "half". If the game has neither although the
            // server has the player, the answer was "unheard".
            ways << (GameUser::getStoredUser() ? "known" : Lumo::me() ? "half" : "unheard");
        }
        away.network.reset();
        Play play(away, device.path());
        // Here the device has just the address, so the player must choose it from the offered
        // accounts. The other two stages go home by themselves.
        if (ways.last() == "unheard")
            play.choose("account1Button");
        EXPECT_TRUE(isHome()) << moment;
        EXPECT_EQ(away.server.last("/game/user/get-create-vasto/").fields["email"], "ann@x.org") << moment;
        EXPECT_EQ(away.state.players.size(), 1 + away.catalogue.rivals.size()) << moment;
    }
    ways.removeDuplicates();
    // Several moments fall into the same stage, hence the removal of duplicates. The comparison
    // also demands that the steps of 700 miss no stage and that the stages come in this order.
    EXPECT_EQ(ways, QStringList({"unsent", "unheard", "half", "known"}));
}

TEST_F(SignUp, aLookAtAnotherAppEndsNoSignUp) {
    const HttpServer::Answer down("down", 503);
    // Takes run at the moment of the call, not of its making, so it can still be used after
    // start() has replaced the game.
    const auto lookAway = [this] {
        ApplicationEvents::instance().deactivated.dispatch();
        run->wait(1000);
        ApplicationEvents::instance().activated.dispatch();
        run->wait(1000);
    };
    start();
    server.next("/platform/api/client/init", down);
    signUp("ann@x.org");
    lookAway();
    run->chooseText("Yes");
    server.next("/version/", down);
    start();
    EXPECT_TRUE(says("SERVER_ERROR_POPUP_BODY"));
    lookAway();
    run->chooseText("OK");
    EXPECT_TRUE(isHome());

    logOut();
    signUp("ann@y.org"); // whose name is taken
    run->chooseText("Yes");
    lookAway();
    run->chooseText("OK");
    // Added to the suggested "ann", which makes "ann2".
    run->type("usernameTextfield", "2");
    run->choose("goButton");
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["username"], "ann2");
}

TEST_F(SignUp, noStartLoadsForEver) {
    const HttpServer::Answer down("down", 503);
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    server.next("/game/user/data/", down);
    start();
    run->chooseText("OK");
    EXPECT_FALSE(says("LOADING_DATA"));
    EXPECT_TRUE(isHome());

    // The answer is both late and a failure. Logging out and signing up happen while it is still
    // on its way.
    server.next("/version/", HttpServer::Answer(down).late(10'000));
    start();
    logOut();
    signUp("bob@x.org"); // which waits for the version as well
    run->chooseText("Yes");
    // As long as the whole delay, so it surely covers what is left of it after logOut() has
    // waited.
    run->wait(10'000);
    EXPECT_TRUE(isHome());
    EXPECT_EQ(Game::instance().sessionController->getUsername(), "bob");
}

TEST_F(SignUp, onlyNamesThatMayBeAreSuggested) {
    // Leading digits are dropped, "007bond" to "bond". "averylongname" has 13 letters and is cut
    // to 12. Where no allowed name can be made, as from "a", the field stays empty.
    const std::pair<const char *, const char *> names[]{
        {"007bond@x.org", "bond"}, {"A.Very.Long.Name@x.org", "averylongnam"}, {"a@x.org", ""}, {"lumo_1@x.org", ""}};
    for (const auto &[email, name] : names) {
        // A new start gives an empty form; otherwise the next address would be added to the last
        // one.
        start();
        run->choose("emailButton");
        run->type("emailTextfield", email);
        Play::press(Qt::Key_Return);
        EXPECT_EQ(typed("usernameTextfield"), name) << email;
    }
}

TEST_F(SignUp, withoutAnAddressThereIsNoAccount) {
    start();
    run->choose("emailButton");
    run->choose("goButton");
    EXPECT_TRUE(says("INVALID_EMAIL_POPUP_BODY"));
    run->chooseText("OK");
    EXPECT_EQ(wrongField(), "emailTextfield");
    // The game refuses an empty address by itself, without asking the server.
    EXPECT_EQ(server.server.count("/platform/api/user/email/check"), 0);
}

// The account is made before its name is accepted. Changing the name must therefore go on with
// that account and not create another.
TEST_F(SignUp, aTakenNameIsChangedWithoutASecondAccount) {
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    logOut();
    signUp("ann@y.org");
    run->chooseText("Yes");
    EXPECT_TRUE(says("USERNAME_TAKEN_ERROR"));
    run->chooseText("OK");
    // The refused name stays in the field and typing adds to it, so it has to be emptied first.
    run->empty("usernameTextfield");
    run->type("usernameTextfield", "2ann");
    run->choose("goButton");
    EXPECT_TRUE(says("USERNAME_LEADING_LETTER_ERROR"));
    run->chooseText("OK");
    run->empty("usernameTextfield");
    run->type("usernameTextfield", "ann2");
    run->choose("goButton");
    EXPECT_TRUE(isHome());
    EXPECT_EQ(server.state.players.size(), 2 + server.catalogue.rivals.size());
    EXPECT_EQ(server.server.last("/game/user/get-create-vasto/").fields["email"], "ann@y.org");
}

TEST_F(SignUp, aNameThatWasRefusedDoesNotTieTheNextPlayerToTheAccount) {
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    logOut();
    signUp("ann@y.org"); // whose name is taken, after the account was made
    run->chooseText("Yes");
    run->chooseText("OK");
    // Another address is handed over behind the form, which still shows Ann's. Go must follow the
    // form: that address has an account by now, so the log-in opens with it, and "ann2" is not
    // given to Bob.
    LoginService::instance().createUserWithEmail("bob@x.org");
    run->wait(1000);
    run->type("usernameTextfield", "2");
    run->choose("goButton");
    EXPECT_EQ(typed("emailTextField"), "ann@y.org") << "to log in with, in place of Bob's account";
    EXPECT_NE(Game::instance().sessionController->getUsername(), "ann2");
}

TEST_F(SignUp, aTypedPasswordIsNotLeftToAnotherAccount) {
    start();
    run->choose("loginButton");
    run->type("emailTextField", "ann@x.org");
    run->type("passwordTextField", "secret");
    run->choose("forgotPasswordButton");
    Play::press(Qt::Key_Back);
    run->wait(1000);
    // Coming back from the forgotten password keeps the six letters of "secret"; the log-in for
    // another account below must not.
    EXPECT_EQ(typed("passwordTextField").size(), 6);
    Play::press(Qt::Key_Back);
    run->wait(1000);
    Game::instance().welcomeScreens.showReturningUser("bob@x.org");
    run->wait(1000);
    EXPECT_EQ(typed("passwordTextField"), "");
}

TEST_F(SignUp, aPlayerWhoIsKnownLogsIn) {
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    logOut(70'000); // the mail has been read
    signUp("ann@x.org");
    EXPECT_EQ(typed("emailTextField"), "ann@x.org") << "the log-in has taken it over";
    run->choose("goButton");
    EXPECT_TRUE(says("WRONG_PWD_ERROR_POPUP_BODY")) << "no password is none";
    run->chooseText("OK");
    run->type("passwordTextField", "secret");
    // The refusal holds for one request. The same password is sent again further down and is
    // accepted.
    server.next("/platform/api/user/account/authenticate", QJsonObject{{"error", "INVALID_PASSWORD"}});
    run->choose("goButton");
    EXPECT_TRUE(says("WRONG_PWD_ERROR_POPUP_BODY"));
    run->chooseText("OK");
    EXPECT_EQ(wrongField(), "passwordTextField");
    run->choose("goButton");
    EXPECT_TRUE(isHome());
}

TEST_F(SignUp, aLogInThatFailsLeadsOn) {
    struct Case {
        // next is the key of a text that must show once the message has been answered with answer:
        // the log-in again, a further message or the sign-up.
        const char *code, *title, *body, *answer, *wrongField, *next;
    };
    const Case cases[]{
        {"INVALID_EMAIL", "INVALID_EMAIL_ERROR_POPUP_TITLE", "INVALID_EMAIL_ERROR_POPUP_BODY", "OK", "emailTextField",
         "EMAIL_LABEL"},
        {"INVALID_PASSWORD", "AUTHENTICATION_ERROR_POPUP_TITLE", "WRONG_PWD_ERROR_POPUP_BODY", "OK",
         "passwordTextField", "EMAIL_LABEL"},
        {"TOO_FREQUENT_ATTEMPTS", "LOGIN_TOO_FREQUENT_ATTEMPTS_ERROR_POP_TITLE",
         "LOGIN_TOO_FREQUENT_ATTEMPTS_ERROR_POP_BODY", "OK", "", "EMAIL_LABEL"},
        {"NEW_CODE", "AUTHENTICATION_ERROR_POPUP_TITLE", "AUTHENTICATION_ERROR_POPUP_BODY", "OK", "", "EMAIL_LABEL"},
        {"REQUIRE_VERIFIED_EMAIL", "VERIFIED_EMAIL_REQUIRED_ERROR_POPUP_TITLE",
         "VERIFIED_EMAIL_REQUIRED_ERROR_POPUP_BODY", "Yes", "", "EMAIL_ERROR_POPUP_TITLE"},
        {"USER_NOT_FOUND", "EMAIL_DOESNT_EXIST_ERROR_POPUP_TITLE", "EMAIL_DOESNT_EXIST_ERROR_POPUP_BODY", "Yes", "",
         "EMAIL_ADDRESS_LABEL"},
    };
    start();
    run->choose("loginButton");
    run->type("emailTextField", "ann@x.org");
    run->type("passwordTextField", "secret");
    for (const Case &refusal : cases) {
        server.next("/platform/api/user/account/authenticate", QJsonObject{{"error", refusal.code}});
        run->choose("goButton");
        EXPECT_TRUE(says(refusal.title) && says(refusal.body)) << refusal.code;
        run->chooseText(refusal.answer);
        EXPECT_EQ(wrongField(), refusal.wrongField) << refusal.code;
        EXPECT_TRUE(says(refusal.next)) << refusal.code;
        // Answering "Yes" to the unverified address brings a second message. It has to be closed
        // before Go can be pressed for the next case. The unknown player must stay the last case,
        // as that "Yes" leaves the log-in for the sign-up.
        if (says("EMAIL_ERROR_POPUP_TITLE"))
            run->chooseText("OK");
    }
    EXPECT_EQ(typed("emailTextfield"), "ann@x.org") << "to sign up with";
}

TEST_F(SignUp, aKnownDeviceOffersItsAccounts) {
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    // logOut() would tap past the offered accounts, which are what is tested here.
    Game::instance().logout();
    run->wait(1000);
    run->savePicture("WelcomeBack");
    EXPECT_FALSE(run->find("account2Button")->visible);
    run->chooseText("ann");
    EXPECT_EQ(typed("emailTextField"), "ann@x.org");
    Play::press(Qt::Key_Back);
    run->wait(1000);
    EXPECT_TRUE(says("ARE_YOU_LABEL")) << "until the player says no";
}

TEST_F(SignUp, aForgottenPasswordIsReplacedByMail) {
    start();
    signUp("ann@x.org");
    run->chooseText("Yes");
    logOut();
    run->choose("loginButton");
    run->type("emailTextField", "bob@x.org");
    run->choose("forgotPasswordButton");
    // On this screen the field is itself the Text, so typed() would not find it. The address has
    // come along from the log-in.
    EXPECT_EQ(dynamic_cast<Text *>(run->find("emailTextField"))->text(), "bob@x.org");
    run->choose("goButton");
    EXPECT_TRUE(says("EMAIL_ERROR_POPUP_BODY")) << "nobody is called so";
    run->chooseText("OK");
    run->wait(1000);
    EXPECT_EQ(typed("emailTextField"), "bob@x.org") << "where it can be corrected";
    run->empty("emailTextField");
    run->type("emailTextField", "ann@x.org");
    run->choose("forgotPasswordButton");
    run->choose("goButton");
    EXPECT_TRUE(says("EMAIL_SENT_POPUP_MSG"));
    run->chooseText("OK");
    EXPECT_TRUE(run->find("passwordTextField")->isOnStage());
}

TEST_F(SignUp, canBeReadOnEachDevice) {
    const std::pair<const char *, QSize> players[]{{"en", {640, 960}}, {"de", {640, 1136}}, {"ja", {1536, 2048}}};
    for (const auto &[language, size] : players) {
        const QTemporaryDir device;
        Play play(server, device.path(), size);
        TranslationManager::importTextForLocale(language);
        // The language is loaded after the game has started, so the screen is opened once more
        // with the new texts.
        Game::instance().screenManager->showSignupScreen();
        const auto save = [&](const QString &name) {
            // Gives the screen time to come to rest before it is pictured and its texts are
            // examined.
            play.wait(2000);
            play.savePicture(QString("Welcome%1_%2").arg(name, language));
            EXPECT_EQ(unreadableTexts(*play.stage.root), "") << language << ' ' << name.toStdString();
        };
        save("Choice");
        play.choose("emailButton");
        save("SignUp");
        play.type("emailTextfield", "robin@example");
        play.choose("goButton");
        save("Refused");
        play.chooseText("OK");
        save("Wrong");
        Play::press(Qt::Key_Back);
        play.wait(1000);
        play.choose("loginButton");
        play.type("passwordTextField", "secret");
        save("LogIn");
        play.choose("forgotPasswordButton");
        save("Forgot");
    }
}

TEST_F(SignUp, theRulesCanBeReadBeforehand) {
    start();
    run->choose("emailButton");
    // Kept for both links, so the form has to stay in being while a page is read.
    const Text &legal = dynamic_cast<const Text &>(*run->find("privacyTextfield"));
    for (const auto &[link, title, page] : {std::tuple{"TERMS_OF_USE", "TOS_LABEL", "terms-of-use"},
                                            {"PRIVACY_POLICY", "PRIVACY_POLICY", "privacy-policy"}}) {
        // The first word of the link is looked up in the sentence, and the middle of its first
        // letter is where the finger goes. The word must occur there, as the box is used
        // unchecked.
        const int word = int(legal.text().indexOf(TranslationManager::getText(link).section(' ', 0, 0)));
        const QPointF place = legal.toStage().map(legal.characterBox(word)->center());
        run->touches.press(place);
        // One step between press and release, so the game sees the finger down before it is
        // lifted.
        run->tick();
        run->touches.release(place);
        run->wait(1000);
        EXPECT_TRUE(says(title));
        EXPECT_EQ(server.server.count(QString("/static/www/raw-%1.html").arg(page)), 1);
        run->chooseText("Agree");
        EXPECT_TRUE(run->find("privacyTextfield")->isOnStage());
    }
}
