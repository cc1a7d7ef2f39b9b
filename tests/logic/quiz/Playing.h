#pragma once
#include "Backend.h"
#include "logic/controller/PvPController.h"
#include "logic/controller/QuizController.h"
#include "logic/controller/SessionController.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "support/LogLines.h"
#include "support/RecordedScreens.h"

// The screens of a turn, as far as the player gets to tap something on them.
struct Screens final : RecordedScreens {
    enum Screen { None, Home, CreateGame, Pick, Loading, Question, Reveal, Ending, Result };

    Screen current = None;
    int loadedClips = 0;
    bool isResultAwaited = false; // until the loading screen can give way
    std::shared_ptr<QuizManager> quiz;
    std::shared_ptr<NewHighscore> newHighscore;
    std::optional<OneButtonPopup> popup;
    std::optional<TwoButtonPopup> question;
    int opponentAnswers = 0;

    void show(Screen screen) {
        current = screen;
        isResultAwaited = false;
        removePopup();
    }
    void removePopup() override {
        question.reset();
        if (const auto dropped = std::exchange(popup, {}); dropped && dropped->onDropped)
            dropped->onDropped();
    }
    void tapPopup() {
        if (const auto tapped = std::exchange(popup, {}); tapped && tapped->onButton)
            tapped->onButton();
    }

    bool isPlayScreen() const override { return current == Home; }
    bool isQuizScreen() const override { return current >= Loading && current <= Ending; }
    void showOneButtonPopup(const OneButtonPopup &next) override {
        removePopup();
        popup = next;
    }
    void showTwoButtonPopup(const TwoButtonPopup &next) override { question = next; }
    void showPlayScreen(const ChallengeList &) override { show(Home); }
    void showCreateGameScreen(bool) override { show(CreateGame); }
    void showSelectGenreScreen() override { show(Pick); }
    void showSelectGenreTutorialScreen() override { show(Pick); }
    void showQuizLoadingScreen(bool) override {
        loadedClips = 0;
        show(Loading);
    }
    void updateLoadingScreenCounter() override { ++loadedClips; }
    void displayFakeLoadingAnimation() override { loadedClips = 5; }
    void showQuizScreen(const std::shared_ptr<QuizManager> &quiz) override { updateQuizScreen(quiz); }
    void updateQuizScreen(const std::shared_ptr<QuizManager> &quiz) override {
        current = Question;
        quiz->playCurrentSample();
    }
    void showOpponentAnswerPosition() override { ++opponentAnswers; }
    void showAnswersScreen(int) override { current = Reveal; }
    void showRollingAnimation() override { current = Ending; }
    void showResultScreen(const std::shared_ptr<QuizManager> &shown, const std::shared_ptr<NewHighscore> &highscore,
                          bool, bool waitForLoadingDone) override {
        if (waitForLoadingDone && isQuizScreen()) {
            isResultAwaited = true;
            return;
        }
        quiz = shown;
        newHighscore = highscore;
        show(Result);
    }
};

// Clips that are there after a while.
struct Clips final : IVideoManager {
    double delay = 100;
    int loads = 0;
    Callback loaded, failed;
    void onVideoErrorDownload(Callback callback) override { failed = std::move(callback); }
    void onVideoLoaded(Callback callback) override { loaded = std::move(callback); }
    void bufferVideos(const QStringList &addresses) override {
        ++loads;
        for (int i = 0; i < addresses.size(); ++i)
            World::current().clock.after(delay, [this] { loaded(); });
    }
};

// One run of the game on a player's device. The next one finds what it has left in the folder.
struct Playing {
    Playing(const QString &folder, const backend::Backend &server, const QString &newPlayer = {});

    Game &game() { return Game::instance(); }
    QuizController &controller() { return *game().quizController; }
    GameUser &user() { return *game().getUser(); }
    std::shared_ptr<PvPStatus> challenge() { return game().pvpController->getPvpStatus(opponentId); }

    // Some time goes by, then the player taps what comes next in the challenge. False when that is not theirs to do.
    bool step();
    void playUntil(Screens::Screen screen);
    void answer();
    int wrongAnswer = 3; // the position of the only question that the player gets wrong

    using Answers = std::vector<std::pair<int, int>>; // time and position
    std::map<qint64, Answers> *answered = nullptr;    // by the time at which the quiz was created

    LogLines log;
    World world;
    const std::shared_ptr<Screens> screens = std::make_shared<Screens>();
    const std::shared_ptr<Clips> clips = std::make_shared<Clips>();
    QString opponentId;
};
