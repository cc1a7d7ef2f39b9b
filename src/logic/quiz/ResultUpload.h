#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"

class Friend;

// Brings the result of a quiz to the game server. Nothing may overtake it: until it has arrived or failed, the next
// quiz and the player's data wait.
class ResultUpload final : public AbstractController {
public:
    // What comes afterwards. A quiz goes before the data.
    enum class Next { Nothing, PlayerData, Quiz };

    explicit ResultUpload(Game &game);

    // A friend who has been invited to this quiz gets it with the invitation, so that is waited for.
    void start(const QJsonObject &result, const std::shared_ptr<Friend> &invited);
    // Without an id the invitation did not go out.
    void onInvitationEnded(const QString &requestId);

    bool isQuizResultBeingSent() const { return _state != State::Idle; }
    void goOnWith(Next next);

private:
    enum class State { Idle, Inviting, Sending, AskingToRetry, Retrying };

    void send(State state);
    void onDelivered(const JsonReader &answer);
    void onFailed();
    void end();

    State _state = State::Idle;
    Next _next = Next::Nothing;
    QJsonObject _result;
    std::shared_ptr<Friend> _invited;
};
