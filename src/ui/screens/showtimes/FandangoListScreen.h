#pragma once
#include "logic/showtimes/FandangoMovie.h"
#include "ui/screens/PageScreen.h"

class Movie;

// The cinemas near the player that show a film, with the way to their tickets.
class FandangoListScreen final : public PageScreen {
public:
    FandangoListScreen(const std::shared_ptr<const Movie> &movie, const FandangoMovie &showtimes);

private:
    void refresh() override;
    void addFilm(const Movie &movie);
    void addTheaters();

    const FandangoMovie _showtimes;
};
