/*
 * Lets several players sign up, change and connect on one device at random, and checks after each
 * step that nobody is mixed up with somebody else. A round of the test does one deed, waits and
 * compares the user in the game with the session and with the stored user. Restarts keep the
 * folder, the server and the time of day, so leftovers of one player can meet the next. At the end
 * the network is quiet, a way home is sought, and the user is compared with the server's record.
 */
#include "HeldSheets.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/SettingsController.h"
#include "logic/Game.h"
#include "logic/IScreenManager.h"
#include "logic/proxy/SessionProxy.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "main/AutoPlayer.h"
#include "main/Play.h"
#include "platform/data/Random.h"
#include "platform/device/ApplicationEvents.h"
#include "PlayedFacebook.h"
#include "support/LogLines.h"

#include <QTemporaryDir>

namespace {

// Several players share a device in a slow network. They sign up, log in and out, connect with Facebook and change
// accounts, and leave the game in the middle of each. `PLAYERS=17` walks only with the seed 17.
struct Players : testing::TestWithParam<int> {
    // Prints the steps also without a failure if a seed was asked for by hand.
    ~Players() override {
        if (HasFailure() || qEnvironmentVariableIsSet("PLAYERS"))
            std::cout << "The walk " << GetParam() << " went like this:\n"
                      << steps.join('\n').toStdString() << std::endl;
    }

    Play &start() {
        // The time has to be read before emplace destroys the old run. The new world goes on from
        // it, so that a restart does not turn the clock back; 0 stands for the first start.
        const qint64 last = run ? run->world.clock.wallTime() : 0;
        run.emplace(server, folder.path(), QSize(640, 960), [last](World &world) {
            if (last > 0)
                world.clock.setWallTime(last);
            HeldSheets::of(world);
            world.add<FacebookBridge, PlayedFacebook>();
        });
        Random::seed(quint32(GetParam()));
        return *run;
    }
    static HeldSheets &sheets() { return dynamic_cast<HeldSheets &>(Sheets::instance()); }
    static bool isHome() { return Game::instance().screenManager->isPlayScreen(); }

    void act() {
        steps << QString::number(run->world.clock.now() / 1000, 'f', 1) + " s:";
        // The draw is compared with rising limits, so 0 to 2 restarts, 3 to 7 looks away, 8 to 13
        // goes back and 14 to 17 refuses. A 50 answers an open sheet, else opens the account at
        // home, else fills the form; a 70 at home without a sheet goes to the form as well.
        const int deed = chance.bounded(100);
        // The cast to void is needed because start returns the run, while this function returns
        // nothing.
        if (deed < 3)
            return note("restarts"), void(start());
        if (deed < 8)
            return lookAtAnotherApp();
        if (deed < 14)
            return note("goes back"), Play::press(Qt::Key_Back);
        if (deed < 18)
            return refuse();
        if (!sheets().asked.empty() && deed < 80)
            return answerSheet();
        if (isHome() && deed < 60)
            return note("opens the account"), Game::instance().settingsController->showAccountSettingsScreen();
        fillForm();
        tapSomething();
    }
    void note(const QString &what) { steps.last() += ' ' + what; }
    void lookAtAnotherApp() {
        note("looks at another app");
        ApplicationEvents::instance().deactivated.dispatch();
        run->wait(chance.bounded(2) ? 1000 : 100'000);
        ApplicationEvents::instance().activated.dispatch();
    }
    void refuse() {
        static const QStringList PATHS{"/version/",
                                       "/graph/me",
                                       "/game/user/data/",
                                       "/game/user/get-create-vasto/",
                                       "/platform/api/client/init",
                                       "/platform/api/user/account/authenticate",
                                       "/platform/api/user/account/create",
                                       "/platform/api/user/account/pairing/add"};
        const QString &path = PATHS[chance.bounded(int(PATHS.size()))];
        note("the next " + path + " is refused");
        // Waits for the next request to this path, which may come in a much later step.
        server.next(path, HttpServer::Answer("", 503));
    }
    void answerSheet() {
        const int ending = chance.bounded(10);
        // Written before the sheet is answered, as the question may be gone from the list
        // afterwards.
        note("Facebook: " + sheets().asked.front().sheet.choices.front() + ' ' + QString::number(ending));
        if (ending == 0)
            sheets().cancel();
        else if (ending == 1)
            sheets().fail();
        else if (ending == 2)
            sheets().asked.clear(); // it never answers
        else
            sheets().choose(sheets().asked.front().sheet.choices.front());
    }
    void fillForm() {
        // So few addresses make the players meet accounts that exist already.
        static const QStringList EMAILS{"ann@x.org", "bob@x.org", "robin@vale.example"};
        for (const char *const field : {"emailTextfield", "emailTextField", "passwordTextField"})
            if (hands.reach(field)) {
                clear(field);
                // The comparison is made with a QByteArray so that the text counts and not the
                // pointer.
                const QString words =
                    field == QByteArray("passwordTextField") ? "secret" : EMAILS[chance.bounded(int(EMAILS.size()))];
                note("types " + words);
                run->type(field, words);
            }
    }
    // The field must be in reach. Twenty deletions are enough for the longest address typed here,
    // which has 18 characters.
    void clear(const QByteArray &field) {
        run->tap(field);
        for (int i = 0; i < 20; ++i)
            Play::press(Qt::Key_Backspace);
    }
    void tapSomething() {
        // The three entries of "goButton" give it three times the chance of another: with only
        // "closeButton" beside it, it is tapped in three cases of four.
        QByteArrayList ways{"emailButton", "loginButton", "facebookButton", "account1Button", "account2Button",
                            "tapHere",     "goButton",    "goButton",       "goButton",       "YES_BTN",
                            "yesButton",   "NO_BTN",      "noButton",       "button",         "noThxTextfield",
                            "closeButton", "logOutBtn"};
        ways.removeIf([this](const QByteArray &way) { return !hands.reach(way); });
        if (ways.isEmpty())
            return note("waits");
        const QByteArray way = ways[chance.bounded(int(ways.size()))];
        note("taps " + way);
        // The node is looked up again without a check, as its name has just passed the filter and
        // no time has gone by since.
        run->tap(*hands.reach(way));
    }

    void expectOnePlayer() const {
        // The & belongs to user alone; stored is a value of its own.
        const auto &user = Game::instance().getUser(), stored = GameUser::getStoredUser();
        const LumoMe *const me = Lumo::me();
        if (user) {
            // A user without a session is compared with "nobody" and so fails. With no user in the
            // game, the session is not looked at.
            EXPECT_EQ(user->id, me ? me->id() : "nobody");
        }
        // Either both are missing or both are the same player, so a logout must also clear what is
        // stored.
        EXPECT_EQ(stored ? stored->id : "", user ? user->id : "");
    }

    // Whatever has happened, there is a way in, and all that is there belongs to who is in.
    void comeToRest() {
        steps << "All comes to rest";
        server.network.reset();
        server.forgetNext();
        // Sheets still open are dropped without an answer, so the game has to get over a question
        // that stays open.
        sheets().asked.clear();
        run->wait(200'000);
        EXPECT_FALSE(run->says("Loading…"));
        if (Game::instance().getUser() && !isHome())
            Game::instance().goBackToMenu();
        // Up to 40 rounds, each with one step forward and 5 s for its effect.
        for (int i = 0; i < 40 && !isHome(); ++i) {
            while (!sheets().asked.empty()) {
                sheets().choose(sheets().asked.front().sheet.choices.front());
                run->wait(1000);
            }
            // This address is not among those typed during the walk, so it can make a new account.
            // It is typed once, as the field shows it from then on.
            if (hands.reach("emailTextfield") && !run->says("eva@x.org")) {
                clear("emailTextfield");
                run->type("emailTextfield", "eva@x.org");
                clear("usernameTextfield"); // which may name somebody who is there already
            }
            // The order matters when several are in reach: an open question is answered first, and
            // the way by email is tried last.
            hands.goOn(hands.reach("YES_BTN")          ? "YES_BTN"
                       : hands.reach("goButton")       ? "goButton"
                       : hands.reach("noThxTextfield") ? "noThxTextfield"
                                                       : "emailButton");
            run->wait(5000);
        }
        ASSERT_TRUE(isHome()) << qPrintable(GameStage::textsIn(run->stage.root).join(" | "));
        Game::instance().goBackToMenu();
        run->wait(10'000);
        expectOnePlayer();
        const auto &user = Game::instance().getUser();
        ASSERT_TRUE(user);
        const backend::Player &known = *server.state.player(user->id);
        EXPECT_EQ(user->cash(), known.cash);
        EXPECT_EQ(Lumo::me()->profile()->userName(), known.username);
        // Logged in with Facebook, the player's own account must be connected with it; otherwise
        // no friends may be left from somebody before.
        if (Game::instance().facebookInterface->isLogIn())
            EXPECT_NE(known.facebookId, "") << "its session is somebody else's";
        else
            EXPECT_TRUE(Game::instance().session.friendsArray->empty());
    }

    const LogLines log;
    const QTemporaryDir folder;
    backend::Backend server;
    std::optional<Play> run;
    // Starting the game here needs the folder, the server and the run, which therefore have to be
    // declared above. The generator below does not exist yet at that moment, so start seeds from
    // the parameter.
    AutoPlayer hands{start()};
    QRandomGenerator chance{quint32(GetParam())};
    QStringList steps;
};

} // namespace

TEST_P(Players, areNeverMixed) {
    // The first start has already happened without this network; from here on requests go through
    // it.
    server.network.emplace(quint32(GetParam()));
    for (int i = 0; i < 150 && !HasFailure(); ++i) {
        act();
        run->wait(chance.bounded(2) ? chance.bounded(500) : chance.bounded(8000));
        expectOnePlayer();
    }
    if (!HasFailure())
        comeToRest();
}

// A missing variable, or one that is no number, counts as 0 and gives the six usual seeds.
INSTANTIATE_TEST_SUITE_P(Seeds, Players, testing::ValuesIn([] {
                             const int only = qEnvironmentVariableIntValue("PLAYERS");
                             return only > 0 ? std::vector{only} : std::vector{1, 2, 3, 4, 5, 6};
                         }()),
                         [](const auto &walk) { return std::to_string(walk.param); });
