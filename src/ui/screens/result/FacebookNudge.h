#pragma once
#include "util/Context.h"

#include <QJsonObject>

class PvPStatus;

// Lets the opponent know through the social network that a quiz waits for them, where the two know each other there.
class FacebookNudge {
public:
    // Calls back once, when the player can go on.
    FacebookNudge(Node *screen, Context &scope, std::shared_ptr<PvPStatus> challenge, std::function<void()> callback);

    void start();

    // The id of the request in a text such as "request=12&to=34", or nothing. Of several, the last one.
    static QString parseFacebookRequestId(const QString &params);

private:
    enum class Kind { Post, Request };

    void nudge();
    void finish(Kind kind, const Either<QJsonObject> &answer);
    void showConfirmCancelInvite(bool isRefused);

    Node *const _screen;
    const std::shared_ptr<PvPStatus> _challenge;
    const std::function<void()> _callback;
    Context _dialog; // the open one
};
