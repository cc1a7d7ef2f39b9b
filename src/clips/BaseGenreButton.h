#pragma once
#include "clips/Button.h"

// Stands for a playlist that a quiz can be played on.
class BaseGenreButton final : public Button {
public:
    QString genreId;
};
