#pragma once
#include <functional>
#include <QString>
#include <vector>

struct GameScreen {
    QString name;
    std::function<void()> show;
};

// Every screen to which no quiz leads, also those that no flow of the game opens. On them are people of the stand-in,
// with some of whom the player has just played. For a player who has signed up, on a clock that is moved by hand.
std::vector<GameScreen> gameScreens();
