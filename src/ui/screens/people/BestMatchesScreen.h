#pragma once
#include "logic/records/Lists.h"
#include "ui/screens/PageScreen.h"
#include "ui/widgets/PageStrip.h"

class ShuffleMatchLoading;

// Players whom the server suggests, a page for each. The player may ask for another one in the place of any.
class BestMatchesScreen final : public PageScreen {
public:
    // Without a list it waits for one.
    BestMatchesScreen(OpponentList matches, int selectedIndex);

    void updateBestMatchesList(const OpponentList &matches);

protected:
    void refresh() override;

private:
    using Match = std::shared_ptr<OpponentDetails>;

    void draw();
    void drawPages();
    std::shared_ptr<Clip> makePage(const Match &match, bool isNew);
    void listenToTaps(Clip &page, const Match &match);

    void shuffle(const Match &match);
    void showSearch();
    void endSearch();

    OpponentList _matches;
    int _refreshedPage = -1; // its new player is still to be shown
    const std::shared_ptr<Clip> _clock;
    const std::shared_ptr<PageStrip> _strip;
    NodePtr _notice; // in place of pages

    // Covers the pages while another player is looked for, long enough to be read.
    std::shared_ptr<ShuffleMatchLoading> _search;
    SlotPtr _searchTicks;
    int _searchTexts = 0;
    bool _hasNewList = false;
};
