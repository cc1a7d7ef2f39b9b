#pragma once
#include "logic/records/FeaturedPlaylist.h"
#include "ui/screens/pick/BaseSelectGenreScreen.h"

// Has a fourth playlist when a sponsor offers one, and leads to the shop for more.
class SelectGenreScreen final : public BaseSelectGenreScreen {
public:
    SelectGenreScreen();

private:
    void refresh() override;

    void setUpShop();
    void setUpFourthSlot();
    void fillOffer(const FeaturedPlaylist &offer);
    void showSponsor(const FeaturedPlaylist &offer);
    void leaveOutFourthSlot();
};
