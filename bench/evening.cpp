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

namespace {

constexpr double LIMIT = 10; // copies

// Draws each frame of a game, and writes down what it costs.
class Watch {
public:
    explicit Watch(GameStage &game)
        : _game(game)
        , _drawing(game.world.frames.draw.add([this] { draw(); })) {}
    ~Watch() { _drawing->remove(); }

    void report() const {
        const QSize size = _game.stage.size();
        const auto dear = std::ranges::count_if(_costs, [](double cost) { return cost > LIMIT; });
        std::printf("evening %dx%d: %zu frames, %.1f copies in the middle, %td above %.0f, the dearest %.0f\n",
                    size.width(), size.height(), _costs.size(), median(_costs), dear, LIMIT, std::ranges::max(_costs));
        std::vector<std::pair<QByteArray, std::vector<double>>> causes(_dear.begin(), _dear.end());
        std::ranges::sort(causes, std::greater(), [](const auto &cause) { return cause.second.size(); });
        for (const auto &[moved, costs] : causes)
            std::printf("  %4zu of %3.0f, up to %3.0f: %s\n", costs.size(), median(costs), std::ranges::max(costs),
                        moved.constData());
    }

private:
    using Frames = std::map<const Node *, int>;

    void draw() {
        const double start = processorTime();
        _game.stage.draw(Stage::Pace::InSteps);
        const double time = processorTime() - start;
        if (_costs.size() % 20 == 0)
            measureCopy();
        _costs.push_back(time / median(_copies));
        Frames frames;
        QByteArrayList moved;
        look(*_game.stage.root, frames, moved, true);
        _frames = std::move(frames);
        if (_costs.back() > LIMIT)
            _dear[moved.mid(0, 3).join(", ")].push_back(_costs.back());
    }

    // Others slow the memory down, so the latest copies count.
    void measureCopy() {
        constexpr int TIMES = 10, LATEST = 9;
        const QImage &frame = _game.stage.frame();
        _copy = QImage(frame.size(), frame.format());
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
            if (isOutermost && (former == _frames.end() || former->second != clip->currentFrame())) {
                moved << (former == _frames.end() ? "new " : "") + clip->drawing();
                isOutermost = false;
            }
        }
        for (const NodePtr &child : node.children())
            look(*child, frames, moved, isOutermost);
    }

    GameStage &_game;
    QImage _copy;
    std::vector<double> _copies, _costs;
    Frames _frames;
    std::map<QByteArray, std::vector<double>> _dear;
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
        ann.rightAnswers = 5 - turn % 6;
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
