/*
 * Plays 10,000 random steps on a small game of screens and rows and counts what is left over. Game
 * holds the stage, the screens to go back to and the answers still to come, which are given in
 * random order. Screens and rows add to those answers as they run, and a tap or an answer may put
 * a new screen in place of the one that handles it. From the first show() on, the stage has one
 * child between steps, which the taps rely on.
 */
#include "platform/display/Stage.h"
#include "util/Context.h"
#include "util/Tween.h"

#include <gtest/gtest.h>
#include <random>

// Screens come and go in any order while taps, answers, timers and tweens of all of them are under way.
// The address checker finds whoever is called too late; the counts find who is never let go.
namespace {

// The seed is fixed and the standard lays down the generator's numbers, so a failing run can be
// repeated. dice() gives 0 to sides - 1 and needs at least one side.
std::mt19937 chance(1);
int dice(int sides) {
    return int(chance() % unsigned(sides));
}

struct Game {
    World world{Clock::Mode::ByHand, {}};
    NodePtr stage = Stage().root;
    std::vector<NodePtr> backStack;
    std::vector<std::function<void()>> answers;
    int wrongAnswers = 0;

    void show(bool keepFormer);
    void goBack();
    void answerOne();
};

// Shows another entry from time to time, and must not take the picture of the former one.
class Row : public Node {
public:
    explicit Row(Game &game)
        : _game(game) {}
    void fill() {
        // Silences the answers asked for the former entry, which still lie in Game::answers. If
        // one asked for 12 got through while the row shows 840, wrongAnswers would rise by one.
        _context.renew();
        _entry = dice(1000);
        _game.answers.push_back(_context.guard([this, asked = _entry] { _game.wrongAnswers += asked != _entry; }));
    }

private:
    Game &_game;
    int _entry = 0;
    Context _context{this};
};

class RandomScreen : public Node {
public:
    static inline int alive = 0;

    explicit RandomScreen(Game &game)
        : _game(game) {
        ++alive;
        for (int i = 0; i < 5; ++i)
            _rows.push_back(addNew<Row>(game));
        on("tap", [this] { _game.show(dice(2)); });
        // The stage outlives the screen, so this listener goes through the scope; the tap above is
        // the screen's own.
        _context.on(game.stage, "tap", [this] { fillRows(); });
        Tween::tweenProperty(_context, _rows.front().get(), &Node::x, 0, 100, 100).onSuccess([this] { fillRows(); });
    }
    ~RandomScreen() override { --alive; }

protected:
    void arrived() override {
        _context.resume();
        _game.answers.push_back(_context.guard([this] {
            fillRows();
            if (dice(4) == 0)
                _game.show(false);
            // show(false) may just have taken this screen off the stage with nobody else holding
            // it. The rows can still be filled because the scope keeps its owner alive until the
            // callback ends.
            fillRows();
        }));
    }
    void departed() override { _context.pause(); }

private:
    void fillRows() {
        for (const auto &row : _rows)
            row->fill();
    }

    Game &_game;
    std::vector<std::shared_ptr<Row>> _rows;
    // Declared last, so it is destroyed first, while the rows still exist.
    Context _context{this};
};

void Game::show(bool keepFormer) {
    // The back stack has to take its pointer before removeChildren(), or the former screen would
    // be let go.
    if (!stage->children().empty() && keepFormer)
        backStack.push_back(stage->children().front());
    stage->removeChildren();
    stage->add(std::make_shared<RandomScreen>(*this));
}

void Game::goBack() {
    if (backStack.empty())
        return;
    const NodePtr former = backStack.back();
    backStack.pop_back();
    stage->removeChildren();
    stage->add(former);
}

void Game::answerOne() {
    if (answers.empty())
        return;
    // The answer leaves the list before it is called, since the call may add new ones and make the
    // vector move its contents. Swapping it to the end makes the removal cheap.
    std::swap(answers[size_t(dice(int(answers.size())))], answers.back());
    const auto answer = std::move(answers.back());
    answers.pop_back();
    answer();
}

} // namespace

TEST(ScreenLifeTest, nothingIsCalledTooLateOrKeptForGood) {
    {
        // Ends with the inner block, so that the last count is taken after the stage, the back
        // stack and the answers are gone.
        Game game;
        game.show(false);
        // Half of the steps give an answer; the other five kinds come up once in ten each.
        for (int step = 0; step < 10'000; ++step)
            switch (dice(10)) {
            case 0:
                game.stage->children().front()->send("tap");
                break;
            case 1:
                game.stage->send("tap");
                break;
            case 2:
                game.goBack();
                break;
            case 3:
                game.world.clock.advance(dice(100));
                break;
            case 4:
                if (game.backStack.size() > 6)
                    game.backStack.clear();
                break;
            default:
                game.answerOne();
            }
        EXPECT_EQ(game.wrongAnswers, 0);
        EXPECT_EQ(RandomScreen::alive, int(game.backStack.size()) + 1);
    }
    EXPECT_EQ(RandomScreen::alive, 0);
}
