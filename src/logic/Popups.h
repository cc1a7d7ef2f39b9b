#pragma once
#include <functional>
#include <memory>
#include <QString>

class Friend;
class Text;

using Callback = std::function<void()>;
using FriendCallback = std::function<void(const std::shared_ptr<Friend> &)>;

// What the general pop-ups show. The first tap decides; a pop-up that leaves without one (the game was left, another
// screen came) calls `onDropped`, so that nobody waits for an answer that never comes.
struct OneButtonPopup {
    QString title, text;
    Callback onButton = {};
    QString buttonText = {}; // "OK" when empty
    bool isError = false;
    Callback onDropped = {};
};

struct TwoButtonPopup {
    QString title, text;
    Callback onYes = {}, onNo = {};
    QString yesText = {}, noText = {};            // "Yes" and "No" when empty
    std::function<void(Text &)> prepareText = {}; // may set the body's text and links itself
    Callback onDropped = {};
};
