#pragma once
#include <QString>

// A playlist, and how many quizzes a player has made of it.
struct ChosenPlaylist {
    QString name;
    int count;
};
