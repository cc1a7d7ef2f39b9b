#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"

class Friend;
class Quiz;

// Brings the result of a quiz to the game server. Nothing may overtake it: until it has arrived or failed, the next
// quiz and the player's data wait.
//
// The server takes a result for whichever quiz waits for the player. So one that it may know already, or that comes
// late, goes out only once the server has told that its quiz still waits.
//
// One that has not got through is kept on the device, and counts as played meanwhile. It goes out once with each
// refresh, and before the next quiz with that opponent.
class ResultUpload final : public AbstractController {
public:
    // What comes afterwards. A quiz goes before the data.
    enum class Next { Nothing, PlayerData, Quiz };

    explicit ResultUpload(Game &game);

    // The result is what the server gets, and names its quiz by `createdAt`. The quiz has come to the device at that
    // time, in seconds since 1970. A friend who has been invited to it gets it with the invitation, so that is waited
    // for.
    void start(const QJsonObject &result, qint64 quizArrival, const std::shared_ptr<Friend> &invited = {});
    // Without an id the invitation did not go out.
    void onInvitationEnded(const QString &requestId);
    // The screen that tells of a failure.
    void onResultShown();

    bool isQuizResultBeingSent() const { return _state != State::Idle; }
    void goOnWith(Next next);

    // Adds the kept results to new data, and sends them.
    void onChallengesKnown();
    // Whether one is kept that has to go before the next quiz with this opponent, which then follows.
    bool sendBeforeQuiz(const QString &opponentId);

private:
    enum class State { Idle, Inviting, Sending, SendingKept, AskingToRetry, Retrying };

    void keep() const;
    void sendNextKept();
    void send(State state);
    void submit();
    void askWhatWaits();
    void onWaitingKnown(const JsonReader &playerData);
    static bool isFor(const Quiz &quiz, const JsonReader &result);
    void onAnswer(const JsonReader &answer);
    void onDelivered(const JsonReader &answer);
    void onFailed();
    bool isAwaited() const;
    void forgetAnswers();
    void end();

    State _state = State::Idle;
    Next _next = Next::Nothing;
    QJsonObject _result;
    qint64 _quizArrival = 0;
    std::shared_ptr<Friend> _invited;
    int _screen = 0;
    QStringList _kept; // opponents whose results this refresh still has to send
};
