/*
 * Gives controller tests a running game with Ann signed in, connected to a test backend and to
 * screens that write down what they are told to show. The constructor builds the game, signs Ann
 * up, loads her data and clears the record, so a test starts with an empty one. From there a test
 * calls controllers and moves the clock through shown() or refresh() to let answers come.
 */
#pragma once
#include "Backend.h"
#include "logic/controller/HomeRefresh.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/interstitials/Interstitial.h"
#include "logic/managers/platformBridges.h"
#include "logic/records/PvPStatus.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/login/LoginService.h"
#include "support/LogLines.h"
#include "support/RecordedScreens.h"

#include <gtest/gtest.h>
#include <QTemporaryDir>

// Shows the home list.
struct ScreenNames : RecordedScreens {
    TwoButtonPopup question;
    bool isHomeList = true;

    // Hands over the record and leaves it empty, so two reads never report the same entry.
    QStringList taken() { return std::exchange(shown, {}); }
    void showLoadingScreen() override { shown << "loading"; }
    void removeLoadingScreen() override { shown.removeAll("loading"); }
    void showOneButtonPopup(const OneButtonPopup &popup) override { showPopup(popup.title + ": " + popup.text); }
    void showTwoButtonPopup(const TwoButtonPopup &popup) override {
        question = popup;
        showPopup(popup.title + "? " + popup.text);
    }
    bool isPlayScreen() const override { return isHomeList; }
    void showInterstitial(const Interstitial &page) override { shown << page.id; }

private:
    // A popup takes the place of the loading screen, so a "loading" left in the record means that
    // something is still being waited for.
    void showPopup(const QString &text) {
        removeLoadingScreen();
        shown << text;
    }
};

struct EventNames final : ITrackerManager {
    QStringList logged;
    void logEvent(const QString &name, const QJsonObject &) override { logged << name; }
};

// Ann has signed up and looks at her home list.
struct SignedIn : testing::Test {
    explicit SignedIn(std::shared_ptr<ScreenNames> show = std::make_shared<ScreenNames>())
        : screens(std::move(show)) {
        server.introduce();
        server.onlyPage = "none"; // comes between two quizzes
        Services services;
        services.trackerManager = events;
        // The game has to exist before the login succeeds, because the callback below reaches it
        // through game().
        world.add<Game>(screens, services, "1.0");
        Lumo::config({"Trivella", "free_prod", "1.0", server.settings().at("PLATFORM_URL")}, platformBridges(services));
        LoginService::instance().createUserWithEmail("ann@x.org").onSuccess([this] {
            game().sessionController->getLumoUserAndUserData();
        });
        world.clock.advance(1000);
        // Cleared on the server as well as on the device, so that the two agree when the next
        // refresh brings the player's data.
        server.state.player(user().id)->flags = user().flags = {}; // no beginner any more
        screens->taken();
    }

    Game &game() { return Game::instance(); }
    PvPController &challenges() { return *game().pvpController; }
    GameUser &user() { return *game().getUser(); }
    // What shows once all answers are there.
    QStringList shown() {
        world.clock.advance(1000);
        return screens->taken();
    }
    // Returns the record that is in the list itself, so a test can still fill in its fields
    // afterwards.
    std::shared_ptr<PvPStatus> addChallenge(const QString &opponentId) {
        const auto challenge = std::make_shared<PvPStatus>();
        challenge->opponentId = opponentId;
        return game().session.pvpStatusArray->emplace_back(challenge);
    }
    void refresh() {
        game().homeRefresh->getUserData(HomeRefresh::RETURN);
        world.clock.advance(1000);
    }

    LogLines log;
    // Members are built in this order and destroyed in reverse. world takes its path from folder,
    // so folder must come first and outlive it.
    QTemporaryDir folder;
    backend::Backend server;
    World world{Clock::Mode::ByHand, folder.path()};
    const std::shared_ptr<ScreenNames> screens;
    const std::shared_ptr<EventNames> events = std::make_shared<EventNames>();
};
