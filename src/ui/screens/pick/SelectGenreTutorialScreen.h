#pragma once
#include "ui/screens/pick/BaseSelectGenreScreen.h"

// For the first quiz of a new player: shows the playlists that they have, and then lets them pick.
class SelectGenreTutorialScreen final : public BaseSelectGenreScreen {
public:
    SelectGenreTutorialScreen();

private:
    void showOwnPlaylists();
    void zoomIn();

    SlotPtr _zoom;
};
