/*
 * Plays the game at random against a played backend and then checks that the client and the server
 * hold the same state. A generator seeded by the test's parameter picks the deeds, the taps and
 * the waits. Walk::walk runs the rounds: perhaps a refusal is planted, a deed is done, open
 * questions of the phone may be answered, and some time passes. What happened is gathered in a
 * list of steps, which is printed if the test fails. Before anything is compared, the slow network
 * is taken away, the player is brought home and a turn is played, as a comparison in the middle
 * would see answers still under way.
 */
#include "HeldSheets.h"
#include "logic/chat/chatWith.h"
#include "logic/controller/ChatController.h"
#include "logic/controller/FacebookController.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/InterstitialController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SettingsController.h"
#include "logic/controller/ShareController.h"
#include "logic/controller/ShopController.h"
#include "logic/proxy/SessionProxy.h"
#include "logic/quiz/QuizManager.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoMessage.h"
#include "main/Evening.h"
#include "platform/data/Random.h"
#include "platform/device/ApplicationEvents.h"
#include "PlayedFacebook.h"

#include <set>

namespace {

// Somebody does whatever comes to mind, in a network that is slow, loses answers and now and then refuses something.
// `WALK=17:40 build/checked/test_main --gtest_filter='*Walk*'` plays the first 40 steps of the walk with the seed 17.
struct Walk : Evening, testing::WithParamInterface<std::pair<int, int>> {
    // Virtual calls made while Evening is being constructed cannot reach the equip below; calls
    // from this body can. The cash is set at the server first, so that the new start already finds
    // it there.
    Walk() {
        known().cash = 300; // enough for some purchases
        beginAgain();
    }
    // Requests since the last deed are still unwritten here and are added first, as they may be
    // what led to the failure.
    ~Walk() override {
        noteRequests();
        if (HasFailure())
            std::cout << "The walk " << GetParam().first << ", which failed after:\n"
                      << steps.join('\n').toStdString() << std::endl;
    }

    // The sheets added here keep their questions in a list until answerPhone deals with them, so
    // that the game can go on while one is open.
    void equip(World &world) override {
        Evening::equip(world);
        HeldSheets::of(world);
        world.add<FacebookBridge, PlayedFacebook>();
    }

    // The parameter is a pair of seed and number of steps: {17, 40} plays up to 40 rounds with the
    // seed 17. The loop ends with the round that fails, so the last steps in the list are the ones
    // to look at.
    void walk() {
        server.network.emplace(seed());
        for (int i = 0; i < GetParam().second && !HasFailure(); ++i) {
            // One round in 30 plants a refusal, which makes about ten in a walk of 300 steps. It
            // comes before the deed, so that the deed's own requests can run into it.
            if (chance.bounded(30) == 0)
                refuse();
            act();
            // Half of the waits stay below 500 ms, so that the next deed can fall into requests of
            // the last one; the others take up to 5 s.
            run->wait(chance.bounded(2) ? chance.bounded(500) : chance.bounded(5000));
        }
    }

    // The phone asks in a window over the game, or in an app of its own, which the player may leave before all is
    // answered, or long after.
    void answerPhone() {
        // The cast to a reference throws if the world holds other sheets than those added in
        // equip.
        auto &sheets = dynamic_cast<HeldSheets &>(Sheets::instance());
        if (sheets.asked.empty())
            return;
        // Elsewhere means that the game is told it has left the foreground before the answers and
        // that it is back after them, so the answers reach it in between.
        const bool isElsewhere = chance.bounded(2);
        note(isElsewhere ? "and answers the phone elsewhere" : "and answers the phone");
        if (isElsewhere)
            ApplicationEvents::instance().deactivated.dispatch();
        // There are 0 to 9 answers, so questions may stay open into later rounds. The list is
        // looked at again each time, since answers and waits can change it.
        for (int answers = chance.bounded(10); answers > 0 && !sheets.asked.empty(); --answers) {
            // One answer in 20 cancels, one in 20 fails, and the other 18 take the first choice
            // offered.
            const int mood = chance.bounded(20);
            if (mood == 0)
                sheets.cancel();
            else if (mood == 1)
                sheets.fail();
            else
                sheets.choose(sheets.asked.front().sheet.choices.front());
            run->wait(chance.bounded(2) ? 0 : chance.bounded(10'000));
        }
        if (isElsewhere)
            ApplicationEvents::instance().activated.dispatch();
        // With no question left, five minutes must be enough to end any loading. In the other half
        // of the cases the walk goes on at once, with requests perhaps still open.
        if (sheets.asked.empty() && chance.bounded(2)) {
            run->wait(300'000);
            EXPECT_FALSE(Game::instance().screenManager->isLoading()) << "and nothing will come";
        }
    }

    // Draws a deed with the odds given by its share. The shares add up to 116, so playing has a
    // chance of 40 in 116. A draw of 75 passes "plays" (35 left) and "taps" (5 left) and stops at
    // "goes back", as 5 is less than 10.
    void act() {
        struct Deed {
            int share;
            const char *name;
            void (Walk::*act)();
        };
        static constexpr Deed DEEDS[]{
            {40, "plays", &Walk::goOn},
            {30, "taps", &Walk::tapSomething},
            {10, "goes back", &Walk::goBack},
            {8, "buys popcorn", &Walk::buyPopcorn},
            {6, "buys a playlist", &Walk::buyPlaylist},
            {6, "chats", &Walk::chat},
            {3, "changes settings", &Walk::changeSettings},
            {3, "turns to Facebook", &Walk::turnToFacebook},
            {3, "deletes a game", &Walk::deleteGame},
            {4, "leaves and returns", &Walk::leaveAndReturn},
            {2, "restarts", &Walk::beginAgain},
            {1, "changes players", &Walk::changePlayers},
        };
        int all = 0;
        for (const Deed &deed : DEEDS)
            all += deed.share;
        int left = chance.bounded(all);
        const Deed *deed = DEEDS;
        // The draw is less than the sum of the shares, so this stops within the table: the highest
        // draw, 115, reaches the last row with 0 left.
        while (left >= deed->share)
            left -= (deed++)->share;
        // Requests since the last deed are written before the new step, so that they stand below
        // the deed they followed. The step in turn has to be there before the deed runs, because
        // note adds to the last one.
        noteRequests();
        steps << QString::number(run->world.clock.now() / 1000, 'f', 1) + " s: " + deed->name;
        (this->*deed->act)();
        answerPhone();
    }
    // Needs at least one step in the list, as last() may not be called on an empty one.
    void note(const QString &what) { steps.last() += ' ' + what; }
    void noteRequests() {
        QStringList paths;
        // requestsNoted is a place in the server's growing list, so a request is looked at once.
        // Pings and other paths are left out but still counted as seen. The first part of a path
        // is cut off: "/game/user/data/" is written as "user/data/".
        for (; requestsNoted < server.server.requests.size(); ++requestsNoted)
            if (const QString &path = server.server.requests[requestsNoted].path;
                (path.startsWith("/game/") && !path.endsWith("/ping/")) || path.startsWith("/platform/api/"))
                paths << path.section('/', 2);
        if (!paths.isEmpty())
            steps << "    the game asks for " + paths.join(' ');
    }

    // The upper bound of a draw is excluded: 0 to 5 right answers and 1 to 7 taps.
    void goOn() {
        ann.rightAnswers = chance.bounded(6);
        for (int taps = chance.bounded(1, 8); taps > 0; --taps) {
            ann.goOn();
            run->wait(chance.bounded(250, 1500));
            // While a result is still being sent, one tap in four is followed by a jump to the
            // next quiz, so that the new quiz and the old result overlap.
            if (Game::instance().quizController->upload.isQuizResultBeingSent() && chance.bounded(4) == 0)
                hurryOn();
        }
    }
    // To the next quiz, past what the page of the result still has to show.
    void hurryOn() {
        const auto quiz = Game::instance().quizManager;
        // Does nothing unless a quiz has reached its end and its screen has been left.
        if (!quiz || !quiz->hasReachedEndQuiz() || Game::instance().currentScreen.isQuizScreen())
            return;
        note("hurries");
        // The state is brought up to date before the opponent's part is asked for, as that answer
        // decides between the next quiz with the same opponent and a challenge to another.
        quiz->updateState(true);
        if (quiz->hasOpponentPlayed())
            Game::instance().interstitialController->startNextQuiz();
        else
            Game::instance().quizController->startNewChallengeWithDifferentOpponent();
    }
    // A button, or whatever else looks as if it did something.
    void tapSomething() {
        // Part of a name is enough, in upper or lower case: "priceButton" and "genre3" both match.
        static const QRegularExpression looksTappable("button|btn|heart|picture|arrow|slider|genre\\d",
                                                      QRegularExpression::CaseInsensitiveOption);
        // The set sorts the names and holds each once, so the draw below depends on which names
        // are shown and not on the order of the nodes.
        std::set<QByteArray> names;
        // Goes through the tree with a stack. A hidden child is not put on it, so whatever lies
        // below that child is left out too.
        std::vector<NodePtr> nodes{run->stage.root};
        while (!nodes.empty()) {
            const NodePtr node = std::move(nodes.back());
            nodes.pop_back();
            if (looksTappable.match(node->name).hasMatch())
                names.insert(node->name);
            std::ranges::copy_if(node->children(), std::back_inserter(nodes), &Node::isShown);
        }
        // A name that cannot be reached is dropped and another one drawn. The loop ends with one
        // tap or with no names left, and then nothing was tapped.
        while (!names.empty()) {
            const auto name = std::next(names.begin(), chance.bounded(int(names.size())));
            if (tapIfThere(*name))
                return;
            names.erase(name);
        }
    }
    bool tapIfThere(const QByteArray &name) {
        const Node *const node = ann.reach(name);
        if (!node)
            return false;
        note(name);
        run->tap(*node);
        return true;
    }
    // Gives up after some seconds.
    bool choose(const QByteArray &name) {
        // Looks every 250 ms, so a draw of 500 gives two tries and one of 600 gives three. False
        // means that the button did not come in time.
        for (int waited = chance.bounded(500, 8000); waited > 0; waited -= 250) {
            if (tapIfThere(name))
                return true;
            run->wait(250);
        }
        return false;
    }
    void goBack() {
        if (!isHome())
            run->pressKey(Qt::Key_Back);
    }
    void buyPopcorn() {
        if (isHome())
            Game::instance().shopController->showShopScreen();
        // The chain is there for its short circuit: after a first tap, half of the cases tap the
        // same button again at once, without any wait, if it can still be reached.
        choose("purchaseButton") && chance.bounded(2) && tapIfThere("purchaseButton");
        if (chance.bounded(3) == 0) // something else meanwhile
            buyPlaylist();
    }
    void buyPlaylist() {
        if (isHome() || ann.reach("playlistButton"))
            Game::instance().shopController->showGenreList();
        // Stops at the first button that does not come, which leaves the purchase half done for
        // the next deed to meet.
        choose("priceButton") && choose("purchaseButton") && choose("yesButton");
    }
    void chat() {
        // Away from home no chat is opened; the loop below then types into whatever chat is on the
        // screen, or gives up.
        if (isHome() && !games().empty())
            Game::instance().chatController->showChat(anyGame()->opponentId);
        // One or two messages. Each has a new number, so that expectAgreement can count how often
        // that very text has arrived.
        for (int i = chance.bounded(1, 3); i > 0 && choose("ChatTextInput"); --i) {
            const QString text = "Popcorn " + QString::number(++texts);
            // The key code is that of the capital letter, while the text keeps its case: "p" is
            // sent as key 80 with the text "p".
            for (const QChar character : text)
                run->pressKey(character.toUpper().unicode(), character);
            run->pressKey(Qt::Key_Return);
            run->wait(chance.bounded(1000));
            if (ann.reach("YES_BTN")) // it costs a power-up
                ann.choose("YES_BTN");
        }
    }
    void changeSettings() {
        if (isHome())
            Game::instance().settingsController->showAdvancedSettings();
        choose("slider");
    }
    void turnToFacebook() {
        if (!isHome())
            return;
        // The same deed pairs the account at first and invites friends once Facebook is logged in.
        if (Game::instance().facebookInterface->isLogIn())
            Game::instance().shareController->inviteFriendsFromFacebook({}, {});
        else
            Game::instance().facebookController->pairWithFacebook();
        run->wait(chance.bounded(3000)); // its window may need a moment
    }
    void deleteGame() {
        if (!isHome() || games().empty())
            return;
        run->pressKey(Qt::Key_Shift); // somebody does this
        // The question is opened directly for a drawn game; the game goes only if the button for
        // yes comes in time and is tapped.
        Game::instance().homeScreens.showDeleteUserConfirmationPopUp(anyGame());
        choose("yesButton");
    }
    static const std::vector<std::shared_ptr<PvPStatus>> &games() { return *Game::instance().session.pvpStatusArray; }
    // The list must not be empty, which the callers check before, as there would be no index to
    // draw.
    std::shared_ptr<PvPStatus> anyGame() { return games()[size_t(chance.bounded(int(games().size())))]; }
    void leaveAndReturn() {
        ApplicationEvents::instance().deactivated.dispatch();
        // Either a short look away of one second or an absence of up to 15 minutes.
        run->wait(chance.bounded(2) ? 1000 : chance.bounded(900'000));
        ApplicationEvents::instance().activated.dispatch();
    }
    void changePlayers() {
        Game::instance().logout();
        // Switches between two addresses, so a second change leads back to the first player. It
        // has to happen between leaving and signing up.
        ann.email = ann.email == EMAIL ? "bob@x.org" : EMAIL;
        run->wait(1000);
        signUp();
    }
    // The game's own random numbers begin again with the seed at each start, while chance goes on,
    // so the walk does not repeat its deeds after a restart.
    void beginAgain() {
        start();
        Random::seed(seed());
    }
    void refuse() {
        auto paths = asked();
        for (const char *paid : {"/game/user/powerup/use", "/game/chat/"}) // then the popcorn rightly comes back
            paths.erase(paid);
        // The entries are counted off from the beginning, so at least one path has to be left
        // after the two above are taken out.
        const QString path = std::next(paths.begin(), chance.bounded(int(paths.size())))->first;
        // This is a step of its own and not a note, because it comes before the deed of its round
        // has been written.
        steps << "The server refuses " + path;
        server.next(path, chance.bounded(2) ? HttpServer::Answer("", 503) : QJsonObject{{"error", "Unexpected"}});
    }

    // Whatever has happened, there is a way home, and she sees there what the server knows.
    void comeToRest() {
        steps << "All comes to rest";
        // The network and the planted refusals go first, so that the last answers and the 200 s
        // after them can bring to an end what is still under way.
        server.network.reset();
        server.forgetNext();
        answerPhone();
        run->wait(200'000);
        // Being logged out with the way to sign up in reach is also a place to stop, as going back
        // leads no further from there.
        const auto isAtDoor = [this] { return !Game::instance().getUser() && ann.reach("emailButton"); };
        for (int presses = 0; presses < 10 && !isHome() && !isAtDoor(); ++presses) {
            run->pressKey(Qt::Key_Back);
            run->wait(3000);
        }
        if (!Game::instance().getUser())
            signUp();
        ann.playUntil(isHome, "homeButton"); // a quiz is played to its end
        // A turn on a quiet network shows that the game can still be played after all that has
        // happened.
        playTurn();
        ann.playUntil(isHome, "homeButton");
        run->wait(10'000);
        // Asks for the player's data once more, so that the comparison rests on a fresh answer,
        // which gets 10 s to arrive.
        Game::instance().homeRefresh->getUserData(HomeRefresh::RETURN);
        run->wait(10'000);
    }
    void expectAgreement() {
        const GameUser &user = *Game::instance().getUser();
        const backend::Player &player = known();
        EXPECT_EQ(user.cash(), player.cash);
        EXPECT_EQ(user.powerups(), player.powerups);
        QStringList playlists;
        for (const auto &playlist : user.getGenres())
            playlists << playlist->id;
        // Both lists are sorted, as the two sides may keep the same entries in a different order.
        EXPECT_EQ(sorted(playlists), sorted(player.playlists));
        EXPECT_EQ(sorted(gamesHere()), sorted(gamesAt(player)));
        const auto setting = [&](const char *name) { return player.settings[name].toBool(); };
        EXPECT_EQ(user.pushNotifEnabled, setting("pushEnabled"));
        EXPECT_EQ(user.chatFiltered, setting("chatFiltered"));
        EXPECT_EQ(user.userLocationShown, setting("locationShown"));
        // The server stores the opposite: when it says that the player should remain offline, the
        // game must not show her as online.
        EXPECT_EQ(user.userOnlineStatusShown, !setting("shouldRemainOffline"));
        // A text may be missing, since a message can be refused or broken off, but sending it
        // again after a lost answer must not store it twice.
        for (int i = 1; i <= texts; ++i)
            EXPECT_LE(heard("Popcorn " + QString::number(i)), 1) << i;
        // The ids are copied first, because opening a chat and waiting may change the list of
        // games while it is gone through.
        QStringList opponents;
        for (const auto &game : games())
            opponents << game->opponentId;
        for (const QString &opponent : opponents)
            expectSameChat(opponent);
    }
    void expectSameChat(const QString &opponent) {
        Game::instance().chatController->showChat(opponent);
        run->wait(20'000); // also for an answer to what was said last
        const LumoChat *const chat = chatWith(opponent);
        // This leaves only the present function, so the chats with the other opponents are still
        // compared.
        ASSERT_TRUE(chat) << opponent.toStdString();
        QStringList here, there;
        for (const LumoMessage *message : chat->messages())
            here << message->content().toString();
        for (const backend::Message &message : server.state.contact(known().id, opponent).messages)
            there << message.text;
        // With 20 messages here and 50 at the server, the last 20 are compared. If the game holds
        // more than the server, all of the server's are kept and the comparison fails.
        there = there.last(std::min(here.size(), there.size())); // older ones come when they are asked for
        EXPECT_EQ(here.join('\n').toStdString(), there.join('\n').toStdString());
        EXPECT_TRUE(chat->pending().empty());
    }
    // One string with a line for each entry lets a failed comparison show which entries differ.
    static std::string sorted(QStringList list) {
        list.sort();
        return list.join('\n').toStdString();
    }
    // Each with how far its quiz is, and the scores.
    static QStringList gamesHere() {
        QStringList games;
        for (const auto &game : *Game::instance().session.pvpStatusArray)
            games << describe(game->opponentId, game->quiz->createdAt, game->quiz->currentState, game->userGlobalScore,
                              game->opponentGlobalScore);
        return games;
    }
    QStringList gamesAt(const backend::Player &player) const {
        QStringList games;
        // Challenges of other players are skipped, and so are those this player has deleted, which
        // the server still keeps.
        for (const auto &[id, game] : server.state.challenges)
            if (const QString opponent = game.other(player.id);
                game.has(player.id) && !game.deletedBy.contains(player.id))
                games << describe(opponent, game.quiz.createdAt, game.quiz.state(), game.wins(player.id),
                                  game.wins(opponent));
        return games;
    }
    // Both sides go through this one format, so two games are equal when opponent, quiz, state and
    // both scores are.
    static QString describe(const QString &opponent, qint64 quiz, const QString &state, int wins, int losses) {
        return QString("%1: quiz %2 %3, %4:%5").arg(opponent).arg(quiz).arg(state).arg(wins).arg(losses);
    }

    quint32 seed() const { return quint32(GetParam().first); }

    QRandomGenerator chance{seed()};
    QStringList steps;
    // Starts behind the requests made while Evening was set up, so that these are not listed.
    size_t requestsNoted = server.server.requests.size();
};

// "17:40" gives one walk with the seed 17 and 40 steps. Without the variable, or with other than
// two parts, four seeds play 300 steps each.
std::vector<std::pair<int, int>> walks() {
    const QStringList asked = qEnvironmentVariable("WALK").split(':');
    if (asked.size() == 2)
        return {{asked[0].toInt(), asked[1].toInt()}};
    return {{2, 300}, {3, 300}, {5, 300}, {7, 300}};
}

} // namespace

// Each part needs the one before: after a failure the game is left as it is, so that later steps
// do not add failures of their own.
TEST_P(Walk, endsWhereTheGameAndItsServersAgree) {
    walk();
    if (!HasFailure())
        comeToRest();
    if (!HasFailure())
        expectAgreement();
}

// The seed becomes the name of the test, so a seed may stand in the list once only, as names have
// to be unique.
INSTANTIATE_TEST_SUITE_P(Seeds, Walk, testing::ValuesIn(walks()),
                         [](const auto &walk) { return std::to_string(walk.param.first); });
