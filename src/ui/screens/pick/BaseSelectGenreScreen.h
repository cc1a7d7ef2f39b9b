#pragma once
#include "logic/records/FeaturedPlaylist.h"
#include "logic/records/Genre.h"
#include "platform/clips/Clip.h"
#include "ui/screens/Screen.h"

class BaseGenreButton;

// Here the player picks the playlist of a new quiz: one of three, or of three others for a power-up.
class BaseSelectGenreScreen : public Screen {
protected:
    explicit BaseSelectGenreScreen(const QByteArray &drawing);

    void refresh() override;

    // The quiz begins on the playlist that the button stands for.
    void startQuiz(const BaseGenreButton &button, const FeaturedPlaylist *offer = nullptr) const;
    // In parts of the size that fits the stage.
    void setSize(double part);

    const std::shared_ptr<Clip> _pickGenreUI;

private:
    void showGenres();
    void awaitPlaylists();
    QStringList getGenreIds() const;

    void shuffle();
    void setUpPowerUps();

    std::vector<std::shared_ptr<Genre>> _currentGenres;
};
