#pragma once
#include "clips/AnswerButton.h"
#include "logic/records/quizSize.h"

#include <array>

class Question;
struct PlayerPicture;

// The four answers to a question. They slide in together, and out as the next question comes.
class SlidingMultipleChoices final : public Clip {
public:
    // Those of this question. The right one never stands where its place among the choices would put it.
    static std::shared_ptr<SlidingMultipleChoices> make(const Question &question, bool hasOpponentPlayed);

    // From the highest to the lowest.
    std::array<AnswerButton *, ANSWERS_OF_QUESTION> answers() const;
    // The answers that were removed from the question fade, and can't be tapped any more.
    void burst(const Question &question);

    // While the player still thinks.
    void showOpponentAnswer(const PlayerPicture &opponent);
    // Shows what was right and who chose what. The answers that matter are given back.
    std::vector<AnswerButton *> reveal(const AnswerButton &chosen, const PlayerPicture &user,
                                       const PlayerPicture &opponent);

    void slideIn() { gotoAndPlay("slidingIn"); }
    void slideOut();

private:
    void fill(const Question &question, bool hasOpponentPlayed);
    std::vector<AnswerButton *> disableRemoved(const Question &question) const;

    bool _hasShownOpponentAnswer = false;
    std::vector<NodePtr> _popcorn;
};
