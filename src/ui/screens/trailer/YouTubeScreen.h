#pragma once
#include "logic/Popups.h"
#include "ui/screens/Screen.h"

class Movie;

// Opens the trailer of a film outside the game, in the best place that the device has for it, and goes back by itself.
// It stays only to say that there is nothing to see.
class YouTubeScreen final : public Screen {
public:
    explicit YouTubeScreen(std::shared_ptr<const Movie> movie, Callback onClosed = {});

private:
    void refresh() override;
    void departed() override;
    void goBack() override;

    void openTrailer();
    void showBackground(const NodePtr &background);
    void showFailure(const QString &reason);

    const std::shared_ptr<const Movie> _movie;
    Callback _onClosed;
};
