#pragma once
#include "platform/clips/Clip.h"
#include "util/Context.h"

class IsLikedSearchResults;
class Movie;
class QuizManager;

// The films of a quiz, one page each. A tap on a page opens it and closes the others.
class GameResultAccordion final : public Node {
public:
    // The pages come in one after the other, at once, and live as long as the scope of their screen.
    GameResultAccordion(Context &scope, const QuizManager &quiz);

    const TriggerFuture<> initAnimationDone;

private:
    void makeTitlesAlike();
    void showNextPage();
    void switchPage(int index);
    // What nobody sees costs time, too.
    void hideCovered();
    // Where the top of a page stands.
    double placeOf(int index) const;

    void showLikes(const IsLikedSearchResults &likes, const QString &opponentId);
    void toggleLike(int index);

    struct Page {
        std::shared_ptr<Clip> clip;
        std::shared_ptr<const Movie> movie;
        bool isLiked = false;
    };
    std::vector<Page> _pages;
    int _currentPage = -1; // the open one
    Context _context, _currentAnimation;
};
