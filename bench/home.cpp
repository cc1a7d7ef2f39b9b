/*
 * Puts 500 made-up challenges into the session, times the way back to the menu, then drags the
 * list upwards and prints both figures, for a small and a large window. Stage and game belong to a
 * SignedInGame that lives for one measurement, so each size begins with a new one.
 */
#include "home.h"

#include "logic/records/PvPStatus.h"
#include "SignedInGame.h"

#include <cstdio>

namespace {

ChallengeList challenges(int count) {
    const auto list = emptyList<PvPStatus>();
    for (int i = 0; i < count; ++i) {
        const QString opponent = "player" + QString::number(i);
        // Every third quiz, for i = 0, 3, 6 and so on, is created by 7, the id that is also handed
        // to initWithObject, and the others by the opponent, so the list mixes both kinds.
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
    SignedInGame run(size);
    Game &game = Game::instance();
    game.session.pvpStatusArray = challenges(500);
    // Has to come before the dragging, which needs the list on the stage.
    const double opening = run.timeToShow([&] { game.goBackToMenuWithoutRefresh(); });
    std::printf("home %dx%d opens in %.0f ms, scrolls at %.1f\n", size.width(), size.height(), opening,
                copiesPerDraggedFrame(run.stage, -17));
}

} // namespace

void measureHome() {
    for (const QSize size : {QSize(640, 960), QSize(1536, 2048)})
        measureAt(size);
}
