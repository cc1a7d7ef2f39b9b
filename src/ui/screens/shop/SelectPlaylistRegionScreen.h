#pragma once
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// Whose playlists the shop shows. The choice counts as the player leaves.
class SelectPlaylistRegionScreen final : public PageScreen {
public:
    SelectPlaylistRegionScreen();

private:
    void showRegion(Clip &row, int entry) const;
    void goBack() override;

    QString _selected;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
};
