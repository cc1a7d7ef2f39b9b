#pragma once
#include "logic/quiz/SampleLoader.h"
#include "logic/records/LoadingScreenData.h"
#include "logic/records/NewHighscore.h"
#include "platform/time/Timer.h"

// The quiz in play. It times and scores the answers, and keeps them on the device until the game server has them.
//
// It may also hold the player's previous quiz, which the opponent has answered meanwhile. The result of that one comes
// first: until it is removed, scores and questions are those of the previous quiz.
class QuizManager final {
public:
    static constexpr auto PREVIOUS_QUIZ_STATE = "PreviousQuiz", CURRENT_QUIZ_STATE = "CurrentQuiz",
                          QUIZ_TO_SEND_STATE = "NextQuiz";

    QuizManager(Game &game, std::shared_ptr<Quiz> quiz, const std::shared_ptr<PvPStatus> &challenge,
                std::shared_ptr<Quiz> previousQuiz = {});

    // Who plays
    const std::shared_ptr<PvPStatus> &getPvpStatus() const { return _pvpStatus; }
    QString getOpponentId() const { return _pvpStatus->opponentId; }
    QString getOpponentName() const { return _pvpStatus->getOpponentName(); }
    QString getOpponentFuid() const { return _pvpStatus->getOpponentFacebookId(); } // in the social network
    QString getUserFuid() const;
    // For a new record of the challenge, which may be behind the quiz in play.
    void setPvpStatus(const std::shared_ptr<PvPStatus> &challenge);

    // What is played
    const std::shared_ptr<Quiz> &getQuiz() const { return _quiz; }
    qint64 getArrival() const { return _arrivedAt; } // in seconds since 1970, by the clock of the device
    const std::shared_ptr<Quiz> &getPreviousQuiz() const { return _previousQuiz; }
    bool hasPreviousQuiz() const { return _previousQuiz != nullptr; }
    void removePreviousQuiz() { _previousQuiz = nullptr; }

    // Of the previous quiz as long as there is one, else of the quiz in play
    QString getQuizState() const;
    bool hasOpponentPlayed() const { return _previousQuiz || _quiz->hasOpponentPlayed(); }
    int getUserScore() const { return shownTotals().userScore; }
    int getOpponentScore() const { return shownTotals().opponentScore; }
    // Playing with a friend from the social network pays twice as much.
    int coinsFor(bool hasWon) const { return (hasWon ? 3 : 1) * (_pvpStatus->isFbFriend ? 2 : 1); }
    int getEarnedCoins() const { return coinsFor(getUserScore() > getOpponentScore()); }
    MasteryItem getUserMastery() const;
    MasteryItem getOpponentMastery() const;
    const QString &getCurrentMessage() const { return shownQuiz().message; } // from the creator
    bool isChatFiltered() const;
    const Question &getQuestionAt(int position) const { return shownQuiz().questions.at(position); }

    LoadingScreenData getLoadingScreenData() const;
    SampleLoader samples;

    // A question: the clip and the clock run from `playCurrentSample` to the answer.
    int getNumberQuestions() const { return int(_quiz->questions.size()); }
    int getCurrentQuestionPosition() const { return _position; }
    const Question *getCurrentQuestion() const; // null after the last one
    void playCurrentSample();
    // True for the right answer.
    bool onQuestionAnswered(int position);
    int getCurrentAnswerTime() const { return _answerTime; } // milliseconds
    int getUserCombo() const { return _totals.userCombo; }   // right answers in a row
    int getNumberGoodAnswers() const { return _nbGoodAnswers; }
    void goToNextQuestion();
    // While the player looks at something else, clip and clock wait.
    void toggleCurrentSong(bool stop);
    bool getHasQuizStarted() const { return _hasQuizStarted; }
    bool getHasAnsweredCurrentQuestion() const { return _isCurrentQuestionAnswered; }

    // Takes two wrong answers off the question, also if the game ends before it is answered.
    void usePowerUp();
    int getPowerUpsCount() const;
    // The stars that a right answer has won. Friends in the social network hear of a new level.
    void increaseUserMastery(int stars);

    // Goes on where an interrupted quiz has stopped, and says after how many answers that was.
    int resume();
    bool hasReachedEndQuiz() const { return _position >= getNumberQuestions(); }
    // Whose turn it is after the quiz, and who has won it once the player has seen that.
    void updateState(bool shouldUpdateScores = false);
    // Whether the week's scores of the challenge hold the win that is shown now.
    bool isWinCounted() const { return _previousQuiz || _areScoresUpdated; }
    QJsonArray getQuizResult() const;
    std::shared_ptr<NewHighscore> newHighscore; // none if the quiz was not the best of the week

    std::vector<std::shared_ptr<const Movie>> getAllSamplesFromPrevAndCurrentQuiz() const;

private:
    struct Totals {
        void add(Question &question, const ScoreFormula &formula, bool hasOpponentPlayed);
        int userScore = 0, opponentScore = 0, userCombo = 0, opponentCombo = 0;
    };
    const Quiz &shownQuiz() const { return _previousQuiz ? *_previousQuiz : *_quiz; }
    const Totals &shownTotals() const { return _previousQuiz ? _previousTotals : _totals; }
    bool answer(int position, int time);
    void restoreRemovedAnswers();
    void showOpponentAnswer();
    void loadPoster() const;

    Game &_game;
    const ScoreFormula _formula;
    const std::shared_ptr<Quiz> _quiz;
    const qint64 _arrivedAt = World::current().clock.wallTime() / 1000;
    std::shared_ptr<Quiz> _previousQuiz;
    std::shared_ptr<PvPStatus> _pvpStatus;
    Totals _totals, _previousTotals;

    int _position = 0, _nbGoodAnswers = 0, _answerTime = 0;
    Timer _answerClock;
    bool _hasQuizStarted = false, _isCurrentQuestionAnswered = false, _isOpponentAnswerShown = false;
    bool _areScoresUpdated = false;
};
