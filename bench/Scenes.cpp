/*
 * Builds the screens on which drawing is measured. Each builder fills the given screen once and
 * returns a function that makes the change of one frame, so that costly preparation stays out of
 * the frames. Some of these functions refer to nodes that only the screen keeps, so it has to
 * outlive them. Clips are added stopped, so that nothing moves but what the function moves.
 */
#include "Scenes.h"

#include "clips/Clips.h"
#include "platform/display/Bitmap.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/World.h"
#include "ui/fill.h"
#include "ui/scroll/RowList.h"

namespace {

Clip &add(Node &to, const QByteArray &name, double x, double y) {
    const auto clip = Clips::make(name);
    clip->stop();
    clip->x = x;
    clip->y = y;
    to.add(clip);
    return *clip;
}

// A list before a curtain, under a header.
RowList &addGames(Node &screen, double height, int count) {
    // Later children lie over earlier ones, so the order of adding is what puts the list between
    // curtain and header.
    Node &curtain = *screen.addNew<Node>();
    curtain.keptAsPicture = true;
    add(curtain, "EndingCurtainLeft", -63, 0);
    add(curtain, "EndingCurtainRight", 320, 0);

    RowList &list = *screen.addNew<RowList>();
    list.x = 17;
    list.y = 90;
    list.window = QRectF(0, 0, 606, height - 90);
    list.show({.count = count, .drawing = "PvpListElement", .fill = [](Clip &row, int entry) {
                   write(row, "friendsName", "Player " + QString::number(entry));
                   write(row, "friendsScore", QString::number(entry % 9));
               }});
    add(screen, "HeaderGround", 0, 0).keptAsPicture = true;
    return list;
}

std::vector<QImage> framesOf(const QByteArray &name, QSize size, double scale) {
    const auto clip = Clips::make(name);
    std::vector<QImage> frames;
    // Clip frames count from 1, so frame 1 lands at index 0. The pictures are made at the given
    // scale: 60 by 120 units at 2.4 become 144 by 288 pixels.
    for (int i = 1; i <= clip->totalFrames(); ++i) {
        clip->gotoAndStop(i);
        frames.push_back(clip->picture(QTransform::fromScale(scale, scale), size * scale));
    }
    return frames;
}

std::function<void(int)> still(Node &screen, double height) {
    addGames(screen, height, 80);
    return [](int) {};
}

auto listOf(int count) {
    return [count](Node &screen, double height) -> std::function<void(int)> {
        RowList &list = addGames(screen, height, count);
        // The list starts at its middle entry and moves 17 units a frame. At frame 177 the
        // distance of 3009 wraps to 9, and it jumps back.
        return [&list, middle = list.topOf(count / 2)](int frame) { list.window->moveTop(middle + frame * 17 % 3000); };
    };
}

// A question whose answer was right: the stars on their way to the player leave a trail of sparkles.
std::function<void(int)> sparklesAtPlay(Node &screen, double height) {
    add(screen, "HallGround", 320, height / 2);
    add(screen, "TitleProgressBar", 13, 506);
    add(screen, "TitleSlidingMultipleChoices", 13, 507).keptAsPicture = true;
    add(screen, "OpponentPanel", 16, 840);
    add(screen, "PlayerPanel", 450, 840);

    const auto looks = framesOf("SparkleFalling", {60, 120}, screen.scaleX);
    std::vector<std::shared_ptr<Bitmap>> sparkles;
    for (int i = 0; i < 60; ++i)
        sparkles.push_back(screen.addNew<Bitmap>());
    return [looks, sparkles](int frame) {
        for (size_t i = 0; i < sparkles.size(); ++i) {
            // Each sparkle is one frame ahead of the one before it, and life counts its finished
            // falls, so it changes place only when a new fall begins. With 20 looks, sparkle 5 in
            // frame 17 has age 22: life 1, look 2 and x at (485 + 41) % 600 = 526.
            const size_t age = size_t(frame) + i, life = age / looks.size();
            sparkles[i]->setPicture(looks[age % looks.size()], {60, 120});
            sparkles[i]->x = double((i * 97 + life * 41) % 600);
            sparkles[i]->y = double((i * 61 + life * 83) % 840);
        }
    };
}

// A question, as the play screen shows it. What is added to the play area lies over all.
Clip &addQuestion(Node &screen, double height) {
    add(screen, "GameIntro", 320, height / 2).gotoAndStop(120);
    Clip &area = add(screen, "CoreGame", 320, height / 2);
    area.gotoAndStop(9);
    add(*area.child("playZone"), "TitleProgressBar", 0, 0);
    add(*area.child("playZone"), "TitleSlidingMultipleChoices", 0, 0);
    return area;
}

std::function<void(int)> film(Node &screen, double height) {
    addQuestion(screen, height);
    static constexpr QSize SIZE(596, 447);
    std::vector<QImage> pictures;
    // Two plain colours take turns, so the whole picture differs from one frame to the next.
    for (const QColor color : {"#2B4C5E", "#5E2B4C"})
        pictures.emplace_back(SIZE * screen.scaleX, QImage::Format_RGB32).fill(color);
    const auto view = screen.addNew<Bitmap>();
    view->x = 20;
    view->y = height / 2 - 460;
    return [view, pictures](int frame) { view->setPicture(pictures[size_t(frame) % pictures.size()], SIZE); };
}

// The greatest reward for an answer, in the dark.
std::function<void(int)> combo(Node &screen, double height) {
    Clip &area = addQuestion(screen, height);
    // The origin of area is the middle of the screen, so the shade starts half a screen to the
    // left of it and above it.
    area.addNew<Shape>()->draw(rectangle({-320, -height / 2, 640, height}), QColor(0, 0, 0, 128));
    Clip &reward = add(area, "Combo5", 0, 0);
    return [&reward](int) {
        // add has stopped the clip, so it is set playing before each advance.
        reward.play();
        World::current().frames.clipsAdvance.dispatch();
    };
}

} // namespace

const std::vector<Scene> Scene::ALL = {{"list", listOf(80)},     {"list-of-5000", listOf(5000)},
                                       {"play", sparklesAtPlay}, {"film", film},
                                       {"combo", combo},         {"still", still}};
