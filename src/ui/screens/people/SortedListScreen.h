#pragma once
#include "clips/ToggleButton.h"
#include "platform/display/Shape.h"
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// A list on a panel below tabs, each of which puts it into another order.
class SortedListScreen : public PageScreen {
protected:
    // Tabs are told from left to right by their names in the drawing, each with the key of its label.
    SortedListScreen(const QByteArray &tabBar, const std::vector<std::pair<QByteArray, QString>> &tabs,
                     QString timedEvent);

    // Puts the entries into the order of a tab, and tells how they are shown. The drawing of a row has a `line` to the
    // next one.
    virtual RowList::Entries sort(int tab) = 0;
    // Shows the list in the order of the current tab: each time it comes to the stage, and after a change.
    virtual void render();

    void refresh() override;
    void departed() override;

    int _tab = 0;

private:
    void drawPanel();

    const QString _timedEvent;                 // how long the player looks at it
    const std::shared_ptr<Shape> _panel, _rim; // behind the rows, and over their ends
    const std::shared_ptr<RowList> _list;
    const std::shared_ptr<Clip> _tabBar;
    std::vector<ToggleButton *> _tabs;
};
