#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"

class Friend;

// Brings the results of quizzes to the game server.
//
// Each is kept on the device until the server has it, and counts as played meanwhile: in the row of its challenge, in
// the scores and in the coins. It goes out once with each refresh of the player's data, and before the next quiz with
// that opponent.
//
// The server takes a result for whichever quiz waits for the player. So only a new one goes out at once. All others do
// when new data show that their quiz still waits.
class ResultUpload final : public AbstractController {
public:
    explicit ResultUpload(Game &game);

    // The result is what the server gets, and names its quiz by `createdAt`. The quiz has come to the device at that
    // time, in seconds since 1970. A friend who has been invited to it gets it with the invitation, so that is waited
    // for.
    void start(const QJsonObject &result, qint64 quizArrival, const std::shared_ptr<Friend> &invited = {});
    // Without an id the invitation did not go out.
    void onInvitationEnded(const QString &requestId);
    // The screen that tells of a failure.
    void onResultShown();
    // The quiz that the player has asked for may come once nothing has to go before it.
    void sendBeforeQuiz(Callback fetchQuiz);

    // The player's data wait for the answer.
    bool isQuizResultBeingSent() const { return _underWay > 0; }
    // Adds the kept results to new data, and sends them.
    void onChallengesKnown();
    // A refresh or an upload has ended, with success or without.
    void onTried();

private:
    void sendNew();
    void send(const QJsonObject &result, bool isOld);
    void onAnswer(const QJsonObject &result, const JsonReader &answer, int changes);
    void tellFailure(bool mayRetry);
    void tryAgain();

    QJsonObject _result; // the newest
    qint64 _quizArrival = 0;
    std::shared_ptr<Friend> _invited;
    int _screen = 0, _underWay = 0;
    int _triesAwaited = 0; // by the player, who hears of their failure
    Callback _fetchQuiz;
};
