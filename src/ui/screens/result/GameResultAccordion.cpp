/*
 * Stacks one page per question so that later pages lie over the lower halves of earlier ones.
 * Pages slide in one by one, which showNextPage drives by calling itself; a tap on a title makes
 * switchPage move them to the places that placeOf works out. _pages keeps the order of the
 * questions, and its indexes stand for the pages throughout. The likes are asked for separately
 * and give the hearts their state.
 */
#include "ui/screens/result/GameResultAccordion.h"

#include "logic/controller/ShareController.h"
#include "logic/Game.h"
#include "logic/quiz/QuizManager.h"
#include "logic/sounds/SoundManager.h"
#include "platform/text/Text.h"
#include "ui/descendant.h"
#include "ui/onTap.h"
#include "ui/screens/result/moviePage.h"
#include "util/Tween.h"

#include <limits>

namespace {

constexpr double WIDTH = 600, HEIGHT = 610;
constexpr double DELAY = 1100, ENTRY = 750, SWITCH = 500; // milliseconds. The scores begin to count just before

// The next page covers it until the page is opened.
Node &lowerHalf(const Node &page) {
    return *page.child("s")->children().front();
}

} // namespace

GameResultAccordion::GameResultAccordion(Context &scope, const QuizManager &quiz)
    : _context(this, &scope)
    , _currentAnimation(this, &_context) {
    x = 10;
    window = QRectF(0, 0, WIDTH, HEIGHT);
    for (int i = 0; i < quiz.getNumberQuestions(); ++i) {
        const Question &question = quiz.getQuestionAt(i);
        const auto page = makeMoviePage(question, quiz.hasOpponentPlayed());
        for (const NodePtr &half : page->child("s")->children()) // they come to sight one after the other
            half->keptAsPicture = true;
        onTap(*page, "s.title", [this, i] { switchPage(i); });
        _pages.push_back({page, question.getAnswerMovie()});
    }
    makeTitlesAlike();
    // The answer may come later, so the opponent's id is copied rather than read from quiz then,
    // and the guard ties the answer to this node's context.
    Game::instance().shareController->isLikedDataReady(
        _context.guard([this, opponentId = quiz.getOpponentId()](const IsLikedSearchResults &likes) {
            showLikes(likes, opponentId);
        }));
    _currentAnimation.after(DELAY, [this] { showNextPage(); });
}

// As large as the longest one can be.
void GameResultAccordion::makeTitlesAlike() {
    const auto titleOf = [](const Page &page) { return descendant<Text>(*page.clip, "s.title.textfield"); };
    double size = std::numeric_limits<double>::max();
    // The smallest font size among the titles wins, so the title that needs the most room sets it
    // for the rest.
    for (const Page &page : _pages)
        size = std::min(size, titleOf(page)->format().size);
    for (const Page &page : _pages) {
        TextFormat format = titleOf(page)->format();
        format.size = size;
        titleOf(page)->setFormat(format);
    }
}

void GameResultAccordion::showNextPage() {
    // The number of children is also the index of the page to come, so nothing but pages may be
    // added to this node.
    const int index = int(children().size());
    if (index == int(_pages.size()))
        return initAnimationDone.complete();
    Node &page = *_pages[index].clip;
    page.y = HEIGHT;
    add(_pages[index].clip);
    SoundManager::play(SoundBundler::SoundEndingSwoosh);
    Tween::tweenProperty(_currentAnimation, &page, &Node::y, HEIGHT, placeOf(index), ENTRY, Tween::makeElasticEase(0))
        .onSuccess([this] {
            hideCovered();
            showNextPage();
        });
}

void GameResultAccordion::switchPage(int index) {
    // A tap on the open page sets -1, which means that none is open.
    _currentPage = _currentPage == index ? -1 : index;
    // Drops slides still under way, so that two don't pull at one page; the new ones start from
    // where the pages stand.
    _currentAnimation.renew();
    for (int i = 0; i < int(_pages.size()); ++i) {
        Node &page = *_pages[i].clip;
        // Halves hidden so far may come to sight during the slide, so they show until hideCovered
        // runs.
        lowerHalf(page).visible = true;
        Tween::tweenProperty(_currentAnimation, &page, &Node::y, page.y, placeOf(i), SWITCH, Tween::makeElasticEase(0));
    }
    _currentAnimation.after(SWITCH, [this] { hideCovered(); });
}

void GameResultAccordion::hideCovered() {
    // The last page on show is left out, as no page lies over it.
    for (int i = 0; i + 1 < int(children().size()); ++i)
        lowerHalf(*_pages[i].clip).visible = i == _currentPage;
}

// With 5 pages and none open, the tops stand 122 apart. If the page at index 2 opens and is 310
// high, the other four get (610 - 310) / 4 = 75 each: tops at 0, 75, 150, 460 and 535.
double GameResultAccordion::placeOf(int index) const {
    const auto count = double(_pages.size());
    if (_currentPage < 0)
        return index * HEIGHT / count;
    const double open = _pages[_currentPage].clip->canvas().height(), closed = (HEIGHT - open) / (count - 1);
    return index * closed + (index > _currentPage ? open - closed : 0);
}

void GameResultAccordion::showLikes(const IsLikedSearchResults &likes, const QString &opponentId) {
    const QString userId = Game::instance().getUserId();
    for (int i = 0; i < int(_pages.size()); ++i) {
        Page &page = _pages[i];
        page.isLiked = likes.isLiked(*page.movie, userId);
        page.clip->child<Clip>("userHeart")->gotoAndStop(page.isLiked ? "userLikedEnd" : "userEmpty");
        const bool opponentLikesIt = likes.isLiked(*page.movie, opponentId);
        page.clip->child("s")->child<Clip>("friendHeart")->gotoAndStop(opponentLikesIt ? "friendLiked" : "friendEmpty");
        // Hearts take taps from here on, when the liking they switch is known.
        onTap(*page.clip, "userHeart", [this, i] { toggleLike(i); });
    }
}

void GameResultAccordion::toggleLike(int index) {
    Page &page = _pages[index];
    page.isLiked = !page.isLiked;
    ShareController &share = *Game::instance().shareController;
    page.isLiked ? share.like(page.movie) : share.unlike(page.movie);
    page.clip->child<Clip>("userHeart")->gotoAndPlay(page.isLiked ? "userLiked" : "userUnliked");
}
