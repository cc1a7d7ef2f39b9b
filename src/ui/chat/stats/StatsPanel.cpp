/*
 * Draws the ground of a statistics panel and the names and pictures of both players at a height
 * that the subclass picks, and leaves the space from _contentTop downwards to that subclass.
 */
#include "ui/chat/stats/StatsPanel.h"

#include "clips/Clips.h"
#include "logic/records/PvPStatus.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/writeName.h"

namespace {

constexpr double PLAYERS_HEIGHT = 84;

// The picture comes by value, so the change to isVip stays within this copy.
void showPicture(Clip &players, const QByteArray &side, PlayerPicture picture) {
    picture.isVip = false; // a crown would look like a victory
    picture.showIn(*players.child<Clip>(side + "Picture"));
    players.child(side + "Vip")->visible = false;
}

} // namespace

StatsPanel::StatsPanel(const PvPStatus &challenge, double height, double playersTop)
    : _contentTop(playersTop + PLAYERS_HEIGHT) {
    constexpr double RADIUS = 15, LINE = 2, SHADOW = 4;
    const auto ground = addNew<Shape>();
    ground->draw(rectangle({0, SHADOW, WIDTH, height}, RADIUS), QColor(18, 3, 11, 71));
    ground->draw(rectangle({0, 0, WIDTH, height}, RADIUS), QColor("#AF2733"));
    // Lying 2 further in on each side, this rectangle leaves a red border of that width, and the
    // radius of 13 keeps the border even round the corners.
    ground->draw(rectangle({LINE, LINE, WIDTH - 2 * LINE, height - 2 * LINE}, RADIUS - LINE), QColor("#E3DEDB"));

    const auto players = Clips::make("WeeklyResultTop");
    players->y = playersTop;
    writeName(*players, "opponentName", challenge.getOpponentName());
    fill(*players, {{"userName", "ME"}});
    showPicture(*players, "opponent", PlayerPicture::of(challenge));
    showPicture(*players, "user", PlayerPicture::ofUser());
    add(players);
}
