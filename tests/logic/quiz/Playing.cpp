/*
 * Plays the game in place of a person. The constructor sets up a game against the test backend and
 * signs the player in, step makes the one move that suits the current screen, and playUntil
 * repeats it. The game answers a move by calling Screens, which changes the current screen and so
 * decides the next move. Because replies arrive only as the clock runs, each step first lets a
 * second go by.
 */
#include "logic/quiz/Playing.h"

#include "logic/managers/platformBridges.h"
#include "logic/records/MasteryManager.h"
#include "lumosdk/core/Lumo.h"
#include "lumosdk/services/login/LoginService.h"

Playing::Playing(const QString &folder, const backend::Backend &server, const QString &newPlayer)
    : world(Clock::Mode::ByHand, folder) {
    server.introduce();
    Services services;
    services.videoManager = clips;
    world.add<Game>(screens, services, "1.0");
    Lumo::config({"Trivella", "free_prod", "1.0", server.settings().at("PLATFORM_URL")}, platformBridges(services));
    // Without an address for a new player, the run takes up the user that an earlier one has
    // stored in the folder.
    if (newPlayer.isEmpty())
        game().sessionController->onReturningUser(GameUser::getStoredUser());
    else
        LoginService::instance().createUserWithEmail(newPlayer).onSuccess(
            [this] { game().sessionController->getLumoUserAndUserData(); });
    world.clock.advance(1000);
}

bool Playing::step() {
    world.clock.advance(1000);
    switch (screens->current) {
    case Screens::Home:
        // Without a challenge there is nobody to wait for, so the player may begin one.
        if (challenge() && !challenge()->getIsUserTurn())
            return false;
        controller().selectGenre({{"opponentId", opponentId}});
        return true;
    case Screens::Pick:
        controller().startNewQuiz(controller().getShuffledGenres().front()->id);
        return true;
    case Screens::Loading:
        // The result was held back because the loading screen was still showing, so no clips are
        // to be waited for.
        if (screens->isResultAwaited) {
            controller().showPreviousQuizScreen();
            return true;
        }
        if (screens->loadedClips == 0)
            controller().refreshLoadingScreen();
        if (screens->loadedClips < 5)
            return false;
        controller().onAllSongsLoaded();
        return true;
    case Screens::Question:
        answer();
        return true;
    case Screens::Reveal:
        controller().onGoToNextScreen();
        return true;
    case Screens::Ending:
        controller().showResultScreen();
        return true;
    case Screens::Result:
        // A quiz still to be sent leads back to the menu, any other on to the next choice of
        // playlist.
        if (screens->quiz->getQuizState() == QuizManager::QUIZ_TO_SEND_STATE) {
            controller().showInterstitialAndGoBackToMenu();
            return true;
        }
        if (!screens->quiz->hasPreviousQuiz())
            screens->quiz->updateState(true);
        controller().selectGenre({{"opponentId", opponentId}});
        return true;
    case Screens::None:
    case Screens::CreateGame:
        break;
    }
    return false;
}

void Playing::playUntil(Screens::Screen screen) {
    // At the hundredth step this throws with the log. If step has nothing to do before that, the
    // method returns quietly on another screen, so callers have to check where they are.
    int steps = 0;
    while (screens->current != screen && step())
        if (++steps == 100)
            throw std::runtime_error("The turn never comes there.\n" + LogLines::lines.join('\n').toStdString());
}

void Playing::answer() {
    QuizManager &quiz = *game().quizManager;
    const int position = quiz.getCurrentQuestionPosition(), right = quiz.getCurrentQuestion()->answerPosition;
    // The wrong choice is the one after the right answer, wrapping round: 3 becomes 0.
    const int choice = position == wrongAnswer ? (right + 1) % 4 : right;
    // Gives each question a time of its own, from nothing extra at position 0 to 2800 milliseconds
    // at position 4.
    world.clock.advance(position * 700);
    controller().onCurrentQuestionAnswered(choice);
    quiz.increaseUserMastery(MasteryManager::getStarsFromCombo(quiz.getUserCombo()));
    if (answered)
        (*answered)[quiz.getQuiz()->createdAt].emplace_back(quiz.getCurrentAnswerTime(), choice);
}
