#pragma once
#include "logic/Popups.h"
#include "platform/clips/Clip.h"
#include "util/Context.h"

class EndingChatBox;
class QuizManager;

// The line below a result: the way on, and mostly a way to write to the opponent. Where there is no chat, the button of
// the outro stands there alone.
class ResultBar {
public:
    ResultBar(Node &screen, Context &scope, const std::shared_ptr<Clip> &outro, std::shared_ptr<QuizManager> quiz,
              Callback next);

    // What stands there now.
    Node &shown() const;
    bool isOutrosButton() const { return _bar == nullptr; }
    // The outro's button takes its place.
    void giveWay();
    void hideComment();

    // Those that are there for the quiz in play, or null.
    std::shared_ptr<EndingChatBox> chatBox;
    std::shared_ptr<Clip> tutorialBar;

private:
    void addPreviousChallengeBar();
    void addTutorialBar();
    void addChatBox();
    void put(const NodePtr &bar, Node &into);
    void showUnreadMessages(Node &chatButton) const;
    void showChat();
    void explainUnavailableOpponent();

    Node &_screen;
    Context &_scope;
    const std::shared_ptr<Clip> _outro;
    const std::shared_ptr<QuizManager> _quiz;
    const Callback _next;
    NodePtr _bar, _unavailableComment;
    bool _hasAlreadyClickOnChatBox = false;
};
