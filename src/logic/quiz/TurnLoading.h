#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"
#include "util/Context.h"

class PvPStatus;

// From the request for a quiz to the loading of its clips, or to the result if all its questions are answered already.
class TurnLoading final : public AbstractController {
public:
    explicit TurnLoading(Game &game);

    // Asks for the quiz that `QuizController::dataOpponent` describes, once the last result has arrived at the server.
    void start();

private:
    // The player still waits for it.
    bool isAwaitingQuiz() const;
    void fetchQuiz();
    void onQuizReceived(const JsonReader &answer, bool mayKnowCoins);
    void onQuizRefused(const QString &code);
    std::shared_ptr<PvPStatus> findChallenge(const JsonReader &answer) const;
    std::shared_ptr<PvPStatus> addChallenge(const JsonReader &answer);
    void renderChallenge();

    Context _ofTurn; // for answers that mean nothing to the next turn
};
