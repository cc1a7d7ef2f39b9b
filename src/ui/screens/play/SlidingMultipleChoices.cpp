/*
 * Builds the panel of answers to one question and shows on it what becomes of them. fill() draws
 * an order and marks each button with its place among the choices and with whose answer it is; the
 * later methods go by these marks, not by where a button stands. Removed answers fade through
 * disableRemoved(), both when the panel is filled and in burst(). showOpponentAnswer() may come
 * before reveal(), which then leaves out the picture already there.
 */
#include "ui/screens/play/SlidingMultipleChoices.h"

#include "clips/Clips.h"
#include "logic/records/Question.h"
#include "platform/data/Random.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/screens/play/QuestionLook.h"

#include <numeric>

namespace {

// Of the pictures of those who chose an answer.
constexpr double FIRST_PICTURE_X = 12, FIRST_PICTURE_Y = 10, SECOND_PICTURE_X = 70, PICTURE_SIZE = 50;

void addPhoto(AnswerButton &answer, const PlayerPicture &player, double x) {
    const auto photo = Clips::make("SmallProfilePhoto");
    photo->x = x;
    photo->y = FIRST_PICTURE_Y;
    player.showIn(*photo, PICTURE_SIZE);
    photo->play();
    answer.add(photo);
}

// A title that the second picture would cover moves into the room beside both, and shrinks if it has to.
void makeRoomForTwoPhotos(AnswerButton &answer) {
    // 70 + 50 + 12 = 132, a little to the right of the second picture.
    constexpr double TITLE_X = SECOND_PICTURE_X + PICTURE_SIZE + 12;
    Text &title = *answer.child<Text>("textfield");
    const double end = title.x + title.width();
    // The text is taken as centred. In a field at 10 with a width of 300, a text of 200 begins at
    // 60, left of 132, so the field moves to 132 and keeps its right end at 310, which leaves 178
    // for the text.
    if (title.x + (title.width() - title.textWidth()) / 2 >= TITLE_X)
        return;
    title.x = TITLE_X;
    title.setWidth(end - TITLE_X);
    reduceFontSizeIfWidthTooBig(title);
}

// The place among the choices of what each button shows.
std::array<int, ANSWERS_OF_QUESTION> drawOrder(int rightAnswer) {
    std::array<int, ANSWERS_OF_QUESTION> order;
    std::iota(order.begin(), order.end(), 0);
    const size_t right = size_t(rightAnswer);
    // The step is 1 to 3 places round the four, so the right answer never swaps with itself. With
    // 2 as the right one and a draw of 1, the other place is (2 + 1 + 1) % 4 = 0, and the order
    // becomes 2, 1, 0, 3.
    std::swap(order.at(right), order.at((right + 1 + Random::below(order.size() - 1)) % order.size()));
    return order;
}

} // namespace

std::shared_ptr<SlidingMultipleChoices> SlidingMultipleChoices::make(const Question &question, bool hasOpponentPlayed) {
    auto panel = Clips::make<SlidingMultipleChoices>(QuestionLook::of(question.type).answers);
    panel->fill(question, hasOpponentPlayed);
    return panel;
}

std::array<AnswerButton *, ANSWERS_OF_QUESTION> SlidingMultipleChoices::answers() const {
    std::array<AnswerButton *, ANSWERS_OF_QUESTION> found;
    for (int i = 0; i < ANSWERS_OF_QUESTION; ++i)
        found.at(size_t(i)) = child("questions")->child<AnswerButton>("answer" + QByteArray::number(i));
    return found;
}

void SlidingMultipleChoices::fill(const Question &question, bool hasOpponentPlayed) {
    constexpr int MOST_CHARACTERS = 27;
    const auto order = drawOrder(question.answerPosition);
    for (size_t i = 0; i < ANSWERS_OF_QUESTION; ++i) {
        AnswerButton &button = *answers().at(i);
        // An index into the movies of the question, not the number of the button.
        button.position = order.at(i);
        button.isRightAnswer = button.position == question.answerPosition;
        button.isOpponentAnswer = hasOpponentPlayed && button.position == question.opponentAnswerPosition;
        button.childrenTakeTouches = false;
        write(button, "textfield",
              question.movies.at(size_t(button.position))->getProposalFromType(question.type, MOST_CHARACTERS));
    }
    disableRemoved(question); // before the game ended in the middle of the question
}

std::vector<AnswerButton *> SlidingMultipleChoices::disableRemoved(const Question &question) const {
    std::vector<AnswerButton *> removed;
    std::ranges::copy_if(answers(), std::back_inserter(removed), [&](const AnswerButton *answer) {
        return std::ranges::count(question.removedAnswers, answer->position) > 0;
    });
    for (AnswerButton *const answer : removed) {
        answer->alpha = 0.2;
        setTappable(*answer, false);
    }
    return removed;
}

void SlidingMultipleChoices::burst(const Question &question) {
    for (const AnswerButton *const answer : disableRemoved(question)) {
        const auto popcorn = Clips::make("PopcornBurst");
        popcorn->x = answer->x + 150;
        popcorn->y = answer->y - 80;
        // It lies over the answers and must not catch their taps.
        popcorn->takesTouches = popcorn->childrenTakeTouches = false;
        add(popcorn);
        _popcorn.push_back(popcorn);
    }
}

void SlidingMultipleChoices::showOpponentAnswer(const PlayerPicture &opponent) {
    for (AnswerButton *const answer : answers()) {
        if (!answer->isOpponentAnswer)
            continue;
        answer->gotoAndPlay("opponent");
        addPhoto(*answer, opponent, FIRST_PICTURE_X);
    }
    _hasShownOpponentAnswer = true;
}

std::vector<AnswerButton *> SlidingMultipleChoices::reveal(const AnswerButton &chosen, const PlayerPicture &user,
                                                           const PlayerPicture &opponent) {
    std::vector<AnswerButton *> lit;
    for (AnswerButton *const answer : answers()) {
        const bool isChosen = answer == &chosen;
        if (answer->isOpponentAnswer && !_hasShownOpponentAnswer)
            addPhoto(*answer, opponent, FIRST_PICTURE_X);
        // Alone, the picture of the player stands at 12. Beside that of the opponent it goes to
        // 70, or to 66 on a wrong answer.
        if (isChosen)
            addPhoto(*answer, user,
                     !answer->isOpponentAnswer ? FIRST_PICTURE_X
                     : answer->isRightAnswer   ? SECOND_PICTURE_X
                                               : SECOND_PICTURE_X - 4);
        // A wrong answer that only the opponent chose keeps its frame and isn't given back. So the
        // list holds one button if the player was right, and two if not.
        if (!isChosen && !answer->isRightAnswer)
            continue;
        answer->gotoAndStop(answer->isRightAnswer ? "right" : "false");
        if (isChosen && answer->isOpponentAnswer)
            makeRoomForTwoPhotos(*answer);
        lit.push_back(answer);
    }
    return lit;
}

void SlidingMultipleChoices::slideOut() {
    // burst() adds popcorn to the panel itself, so it has to be taken off by hand before the
    // answers leave.
    for (const NodePtr &popcorn : std::exchange(_popcorn, {}))
        popcorn->removeFromParent();
    play();
}
