/*
 * Plays a series of quiz rounds against a server in the same process and finds the frames that
 * cost most to draw. playAt drives the game while Watch, hooked into the draw signal, times each
 * drawing and divides it by the time of copying the window, which makes the figures depend less on
 * the machine. look finds the clips that changed since the last frame, and their names are the
 * cause under which a cost is filed. report comes last, when the costs are complete.
 */
#include "evening.h"

#include "logic/controller/SettingsController.h"
#include "logic/controller/ShopController.h"
#include "logic/IScreenManager.h"
#include "main/AutoPlayer.h"
#include "main/Play.h"
#include "median.h"
#include "platform/clips/Clip.h"
#include "processorTime.h"

#include <cstdio>
#include <ranges>

namespace {

// Draws each frame of a game, and writes down what it costs.
class Watch {
public:
    explicit Watch(GameStage &game)
        : _game(game)
        , _drawing(game.world.frames.draw.add([this] { draw(); })) {}
    ~Watch() { _drawing->remove(); }

    void report() const {
        constexpr size_t OFTEN = 3, MOST_LINES = 5;
        std::vector<std::pair<double, QByteArray>> moving;
        // Only causes seen at least three times are listed, by their median, so that a single slow
        // frame doesn't pass for a recurring one.
        for (const auto &[moved, costs] : _moving)
            if (costs.size() >= OFTEN)
                moving.emplace_back(median(costs), moved);
        std::ranges::sort(moving, std::greater());
        const QSize size = _game.stage.size();
        std::printf("evening %dx%d: the most expensive frame %.0f (%s); what moves and comes again:\n", size.width(),
                    size.height(), _worst.first, _worst.second.constData());
        for (const auto &[cost, moved] : moving | std::views::take(MOST_LINES))
            std::printf("  %3.0f %s\n", cost, moved.constData());
    }

private:
    using Frames = std::map<const Node *, int>;
    static constexpr auto NEW = "new ";

    void draw() {
        const double start = processorTime();
        _game.stage.draw();
        const double time = processorTime() - start;
        // The first frame measures too, so the median below has a value; then each twentieth does.
        // A drawing of 6 ms at 0.5 ms a copy costs 12.
        if (_count++ % 20 == 0)
            measureCopy();
        const double cost = time / median(_copies);
        Frames frames;
        QByteArrayList moved;
        look(*_game.stage.root, frames, moved, true);
        // look compares with the former frames, so they are replaced only now. A clip that wasn't
        // shown this time drops out and counts as new when it returns.
        _frames = std::move(frames);
        const bool isNew = moved.join().contains(NEW);
        const QByteArray cause = moved.empty() ? "no clip" : moved.mid(0, 3).join(", ");
        _worst = std::max(_worst, {cost, cause});
        if (!isNew)
            _moving[cause].push_back(cost);
    }

    // Others slow the memory down, so the latest copies count.
    void measureCopy() {
        constexpr int TIMES = 10, LATEST = 9;
        const QImage &frame = _game.stage.frame();
        _copy = QImage(frame.size(), frame.format());
        // A first copy outside the timing touches the new image's memory, so that its first use
        // isn't measured.
        std::memcpy(_copy.bits(), frame.constBits(), size_t(frame.sizeInBytes()));
        const double start = processorTime();
        for (int i = 0; i < TIMES; ++i)
            std::memcpy(_copy.bits(), frame.constBits(), size_t(frame.sizeInBytes()));
        _copies.push_back((processorTime() - start) / TIMES);
        if (_copies.size() > LATEST)
            _copies.erase(_copies.begin());
    }

    // The outermost clips that are new or on another frame than before.
    void look(const Node &node, Frames &frames, QByteArrayList &moved, bool isOutermost) {
        if (!node.isShown())
            return;
        if (const auto *const clip = dynamic_cast<const Clip *>(&node)) {
            frames[clip] = clip->currentFrame();
            const auto former = _frames.find(clip);
            // Below a changed clip nothing more is named, but the walk goes on, since the next
            // comparison needs the frames of the inner clips too.
            if (isOutermost && (former == _frames.end() || former->second != clip->currentFrame())) {
                moved << (former == _frames.end() ? NEW : "") + clip->drawing();
                isOutermost = false;
            }
        }
        for (const NodePtr &child : node.children())
            look(*child, frames, moved, isOutermost);
    }

    GameStage &_game;
    QImage _copy;
    std::vector<double> _copies;
    Frames _frames;
    int _count = 0;
    std::pair<double, QByteArray> _worst;
    std::map<QByteArray, std::vector<double>> _moving; // costs by what moved, where nothing was new
    // Last of the members, so that all that draw uses exists when the slot is added.
    const SlotPtr _drawing;
};

void playAt(QSize size) {
    constexpr int TURNS = 12;
    const QTemporaryDir folder;
    backend::Backend server;
    server.rivalsPlayAtOnce();
    Play run(server, folder.path(), size);
    const Watch watch(run);
    AutoPlayer ann(run);
    run.choose("emailButton");
    run.type("emailTextfield", "ann@x.org");
    run.choose("goButton");
    run.chooseText("Yes");

    const Game &game = Game::instance();
    const auto goHome = [&] { ann.playUntil([&] { return game.screenManager->isPlayScreen(); }, "homeButton"); };
    const auto results = [&] { return server.server.count("/game/quiz/finish/"); };
    for (int turn = 0; turn < TURNS; ++turn) {
        // Goes from 5 down to 0, twice in the 12 turns.
        ann.rightAnswers = 5 - turn % 6;
        // before is taken when the lambda is made, so a turn ends with the next result that
        // reaches the server.
        ann.playUntil([&, before = results()] { return results() > before; });
        if (turn % 3 == 2)
            goHome();
    }
    game.shopController->showShopScreen();
    run.wait(2000);
    game.settingsController->showSettingsScreen();
    run.wait(2000);
    watch.report();
}

} // namespace

void measureEvening() {
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        playAt(size);
}
