#include "home.h"

#include "Backend.h"
#include "frames.h"
#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "main/Main.h"

#include <cstdio>
#include <ctime>

namespace {

constexpr double FRAME = 1000 / Frames::USUAL_RATE;

ChallengeList challenges(int count) {
    const auto list = emptyList<PvPStatus>();
    for (int i = 0; i < count; ++i) {
        const QString opponent = "player" + QString::number(i);
        const QJsonObject quiz{{"createdBy", i % 3 ? opponent : "7"}, {"currentState", "secondPlayerTurn"}};
        const QJsonObject chat{{"count", i % 4}, {"messagesReceivedCount", i % 2}};
        const JsonReader json(QJsonObject{{"pvpId", opponent},
                                          {"aId", "7"},
                                          {"bId", opponent},
                                          {"opponentName", opponent},
                                          {"aGlobalScore", i % 5},
                                          {"bWeeklyScore", i % 9},
                                          {"quiz", quiz},
                                          {"chat", chat}});
        list->push_back(std::make_shared<PvPStatus>());
        list->back()->initWithObject(json, "7", 0);
    }
    return list;
}

void measureAt(QSize size) {
    const backend::Backend server;
    World world(Clock::Mode::ByHand, {});
    server.introduce();
    Stage stage(size);
    const Main main(stage);
    world.frames.setRate(Frames::USUAL_RATE);
    world.clock.advance(1000);
    Game &game = Game::instance();
    game.session.user = std::make_shared<GameUser>();
    game.session.pvpStatusArray = challenges(500);
    stage.draw();

    const std::clock_t start = std::clock();
    game.goBackToMenuWithoutRefresh();
    world.clock.advance(FRAME);
    stage.draw();
    const double opening = 1e3 * double(std::clock() - start) / CLOCKS_PER_SEC;

    const double copies = copiesPerDraggedFrame(stage, -17);
    std::printf("home %dx%d opens in %.0f ms, scrolls at %.1f\n", size.width(), size.height(), opening, copies);
}

} // namespace

void measureHome() {
    const auto former = qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &) {});
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        measureAt(size);
    qInstallMessageHandler(former);
}
