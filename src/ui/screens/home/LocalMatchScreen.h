#pragma once
#include "clips/PvpListElement.h"
#include "logic/records/Lists.h"
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// Players whose devices are nearby, as they are found.
class LocalMatchScreen final : public PageScreen {
public:
    // The list grows while the search goes on.
    explicit LocalMatchScreen(PeerList foundPeers);

    // Somebody has been found.
    void update();

private:
    enum class State { Searching, Found, NotFound };

    void refresh() override { update(); }
    void search();
    void stopSearch();
    void showNobody();
    void showPeople();
    void fillRow(PvpListElement &row, const LumoProfile &person) const;
    void fitPanel();

    const PeerList _foundPeers;
    const std::shared_ptr<Clip> _panel;
    Node &_results = *_panel->child("connectivityResults");
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
    State _state = State::Searching;
    SlotPtr _search, _opening;
    int _seconds = 0; // of the search
};
