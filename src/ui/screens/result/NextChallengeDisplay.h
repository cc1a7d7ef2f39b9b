#pragma once
#include "logic/Popups.h"
#include "platform/clips/Clip.h"
#include "util/Context.h"

// What the player may do while an opponent has to answer: it takes the place of the buttons below a result.
class NextChallengeDisplay final {
public:
    // The bars are those below the result, or null. Whatever the player chooses, `cleanup` comes first.
    NextChallengeDisplay(const std::shared_ptr<Clip> &gameOutro, NodePtr chatBox, NodePtr tutorialBox,
                         Callback cleanup);

    // When there is nothing to choose, the game goes on at once.
    void show();

private:
    // False when there is nothing.
    bool offerNext();
    void offer(const QByteArray &button, const Callback &onTapped, const QByteArray &badge = {}, int count = 0);
    void goHome();
    void startNextChallenge();
    void openMusicQuiz();
    // In even steps, and then exactly there.
    void slide(const std::vector<NodePtr> &parts, double from, double to, Callback then);

    const std::shared_ptr<Clip> _gameOutro, _nextChallengeButtons;
    const NodePtr _chatBox, _tutorialBox;
    const Callback _cleanup;
    Context _context;
    SlotPtr _sliding;
};
