/*
 * Ends the game at one point after another of what a player does, starts it again on the same
 * files and checks that the deed was done once or not at all. A deed consists of an act, which may
 * be broken off by MortalGame::Ended, and a check, which compares the server's player with a copy
 * made before. One pair of tests ends the game after a given number of taps, for the sign-up and
 * for the deeds; another test ends it while an answer from the server is stalled.
 */
#include "logic/controller/ShopController.h"
#include "main/Evening.h"

namespace {

struct EndedGame : Evening {
    // True when the game has ended meanwhile; it is there again.
    bool endsWithin(const std::function<void()> &act) {
        bool hasEnded = false;
        try {
            act();
        } catch (const MortalGame::Ended &) {
            hasEnded = true;
            // Read before the run is closed, since closing may still write. The first ending keeps
            // what the closing wrote, the second puts these files back, the third keeps again, and
            // so on.
            const auto left = files();
            close();
            if (++endings % 2 == 0) // the other times it was killed, and could write nothing any more
                replaceFiles(left);
            start();
        }
        // A deed that got through leaves its trap armed, which would go off in the check. With
        // tapsLeft at 0 the next tap counts to -1, so the count no longer meets 0.
        run->shouldEnd = {};
        run->tapsLeft = 0;
        return hasEnded;
    }
    void close() {
        // The count dies with the run, so it is added up here first.
        answers += run->answers;
        run.reset();
    }
    // At home and with all that any deed needs.
    void prepare() {
        server.forgetNext();
        known().cash = known().powerups = PURSE;
        for (auto &[id, contact] : server.state.contacts)
            contact.freeAgain.clear();
        close();
        start();
        goHome();
    }

    static constexpr int PURSE = 500;
    int endings = 0;
    int answers = 0; // that were tapped in former runs
};

// What a player does that must not be lost, nor happen twice.
struct Deed {
    const char *name;
    std::function<void(EndedGame &)> act;
    std::function<void(EndedGame &, const backend::Player &before)> check; // also after a part of it
};

const Deed DEEDS[]{
    {"a quiz", [](EndedGame &game) { game.playTurn(); },
     [](EndedGame &game, const backend::Player &) {
         // Answers from former runs and from this one must make five for each quiz the server
         // knows: 10 for two quizzes. After an end at the third question there are 8 for one, and
         // the check plays the other two.
         const auto isWhole = [&] { return game.answers + game.run->answers == game.known().quizzes * 5; };
         if (!isWhole())
             game.playTurn(); // goes on with it
         EXPECT_TRUE(isWhole());
     }},
    {"power-ups",
     [](EndedGame &game) {
         Game::instance().shopController->showShopScreen();
         game.run->wait(1000);
         game.run->tap(*game.run->text("30")); // coins, for ten
         game.run->wait(1000);
     },
     [](EndedGame &game, const backend::Player &before) {
         // Either nothing was bought or the whole ten, and the coins must agree: 10 power-ups for
         // 30 coins, or 0 for 0.
         const int bought = game.known().powerups - before.powerups;
         EXPECT_TRUE(bought == 0 || bought == 10);
         EXPECT_EQ(before.cash - game.known().cash, bought * 3);
     }},
    {"a playlist",
     [](EndedGame &game) {
         Game::instance().shopController->showGenreList();
         for (const char *button : {"priceButton", "purchaseButton", "yesButton"})
             game.ann.choose(button);
         game.run->wait(1000);
     },
     [](EndedGame &game, const backend::Player &before) {
         const backend::Player &now = game.known();
         int price = 0;
         // New playlists stand behind the former ones, so what follows the old size was bought
         // since. If there is none, the price stays 0 and no coin may be missing.
         for (const QString &id : now.playlists.mid(before.playlists.size()))
             price += game.server.catalogue.playlist(id)->price;
         EXPECT_EQ(before.cash - now.cash, price);
         EXPECT_EQ(Game::instance().getUser()->getGenres().size(), size_t(now.playlists.size()));
     }},
    {"a message",
     [](EndedGame &game) {
         game.openChat();
         game.say("Popcorn " + QString::number(game.texts));
     },
     [](EndedGame &game, const backend::Player &) {
         // The number was used before say() raised texts: after "Popcorn 0" texts is 1. If the end
         // came before the raise, this is the message before, which must still have been heard
         // once, or none at all when texts is 0.
         const QString text = "Popcorn " + QString::number(game.texts - 1);
         game.openChat();
         if (game.run->says(text)) // in the field again
             game.say({});
         EXPECT_EQ(game.heard(text), game.texts > 0);
     }},
};

} // namespace

TEST_F(EndedGame, atEachStepOfTheSignUpLeavesOneAccount) {
    // Each round lets the player get one tap further, until a sign-up gets through without an end.
    // If it takes six taps, six rounds are broken off and the seventh is the last.
    for (int taps = 1;; ++taps) {
        SCOPED_TRACE(taps);
        forgetEverything();
        start();
        run->tapsLeft = taps;
        const bool hasEnded = endsWithin([this] { signUp(); });
        signUp();
        EXPECT_EQ(accounts(), 1);
        if (!hasEnded)
            break;
    }
}

TEST_F(EndedGame, atEachStepLosesNothingAndRepeatsNothing) {
    playTurn();
    for (const Deed &deed : DEEDS)
        for (int taps = 1;; ++taps) {
            SCOPED_TRACE(deed.name + (", ended after taps: " + std::to_string(taps)));
            prepare();
            // A copy, as known() refers to the server's living record, which the deed changes.
            const backend::Player before = known();
            run->tapsLeft = taps;
            const bool hasEnded = endsWithin([&] { deed.act(*this); });
            goHome();
            deed.check(*this, before);
            if (!hasEnded)
                break;
        }
}

TEST_F(EndedGame, whileTheServerAnswersLosesNothingAndRepeatsNothing) {
    playTurn();
    for (const Deed &deed : DEEDS) {
        prepare();
        server.server.requests.clear();
        deed.act(*this);
        const auto paths = asked();
        int interrupted = 0;
        for (const auto &[path, times] : paths) {
            SCOPED_TRACE(deed.name + (", ended while the server answers " + path).toStdString());
            prepare();
            const backend::Player before = known();
            // Queued answers are used up in order. If the deed asks for a path three times, the
            // first two are answered as usual and the third stalls. The game is ended once the
            // count has risen by three, 4 requests before making 7 the mark.
            for (int earlier = 1; earlier < times; ++earlier)
                server.next(path, [](const QJsonObject &answer) { return HttpServer::Answer(answer); });
            server.next(path, [](const QJsonObject &answer) {
                return HttpServer::Answer(answer).stalledAt(HttpServer::Answer::FIRST);
            });
            run->shouldEnd = [&, path = path, last = server.server.count(path) + times] {
                return server.server.count(path) >= last;
            };
            interrupted += endsWithin([&] { deed.act(*this); });
            goHome();
            deed.check(*this, before);
        }
        // A path may be asked for less often on a repeat, and then nothing is broken off; but a
        // deed that was never interrupted has tested nothing.
        EXPECT_GT(interrupted, 0) << deed.name;
    }
}
