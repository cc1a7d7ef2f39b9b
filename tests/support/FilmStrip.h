#pragma once
#include "support/GameStage.h"

// Pictures of the stage as time goes by, side by side on one sheet, for people to look at.
class FilmStrip {
public:
    explicit FilmStrip(GameStage &game, int columns = 10, double scale = 0.25)
        : _game(game)
        , _columns(columns)
        , _scale(scale) {}

    // Lets so many frames go by, and takes one of each few.
    void run(int frames, int each = 1);
    // In the build folder, beside the pictures of screens. The strip begins anew.
    void save(const QString &name);

private:
    GameStage &_game;
    const int _columns;
    const double _scale;
    std::vector<QImage> _pictures;
};
