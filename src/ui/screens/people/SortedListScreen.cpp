/*
 * Keeps a row of tabs, a list and the panel around it in step with one number, _tab. A tap on a
 * tab changes it and calls render, which marks the tab, asks the subclass through sort for the
 * entries, shows them and then draws the panel to fit. refresh does the same whenever the screen
 * is entered, and also starts the timed event that departed stops.
 */
#include "ui/screens/people/SortedListScreen.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "platform/display/rectangle.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

SortedListScreen::SortedListScreen(const QByteArray &tabBar, const std::vector<std::pair<QByteArray, QString>> &tabs,
                                   QString timedEvent)
    : PageScreen("MoreHeader")
    , _timedEvent(std::move(timedEvent))
    , _panel(std::make_shared<Shape>())
    , _rim(std::make_shared<Shape>())
    , _list(std::make_shared<RowList>())
    , _tabBar(Clips::make(tabBar)) {
    const QRectF canvas = _tabBar->canvas();
    for (const NodePtr &part : std::initializer_list<NodePtr>{_panel, _list, _rim, _tabBar}) {
        part->x = (UIUtils::DEFAULT_WIDTH - canvas.width()) / 2;
        part->y = part == _tabBar ? 0 : canvas.height();
        _content->add(part);
    }
    for (int i = 0; const auto &[name, label] : tabs) {
        auto *const tab = _tabBar->child<ToggleButton>(name);
        fill(*tab, {{"description", label}});
        // The index is captured by value, because the counter moves on while the handler stays.
        onTap(*tab, "", [this, i] {
            _tab = i;
            render();
        });
        _tabs.push_back(tab);
        ++i;
    }
}

void SortedListScreen::refresh() {
    Game::instance().trackerManager->startTimedEvent(_timedEvent);
    render();
}

void SortedListScreen::departed() {
    Game::instance().trackerManager->stopTimedEvent(_timedEvent);
    PageScreen::departed();
}

void SortedListScreen::render() {
    for (int i = 0; ToggleButton *const tab : _tabs)
        i++ == _tab ? tab->select() : tab->unselect();
    RowList::Entries entries = sort(_tab);
    // Wraps the subclass's fill, which is copied into the new function before being replaced. With
    // 5 entries, rows 0 to 3 show their line and row 4 does not.
    entries.fill = [fill = entries.fill, last = entries.count - 1](Clip &row, int entry) {
        row.child("line")->visible = entry < last;
        fill(row, entry);
    };
    _list->show(std::move(entries));
    drawPanel();
}

void SortedListScreen::drawPanel() {
    constexpr double RADIUS = 15, BORDER = 3, SHADOW = 7;
    _panel->clear();
    _rim->clear();
    // The box is that of the rows just shown, so the list must be filled first. An empty list
    // leaves no panel.
    const QRectF panel = _list->box();
    if (panel.isEmpty())
        return;
    // A strip 37 high starts 30 above the lower edge, so 7 of it show as a shadow once the panel
    // is drawn over it.
    const QRectF end(panel.left(), panel.bottom() - 2 * RADIUS, panel.width(), 2 * RADIUS + SHADOW);
    _panel->draw(rectangle(end, 0, RADIUS), QColor(18, 3, 11, 89));
    _panel->draw(rectangle(panel, 0, RADIUS), QColor("#E3DEDB"));
    // A pen draws half its width to each side of the path; moving the path in by 1.5 keeps the rim
    // within the panel.
    constexpr double INSET = BORDER / 2;
    _rim->draw(rectangle(panel.adjusted(INSET, INSET, -INSET, -INSET), 0, RADIUS - INSET), Qt::NoBrush,
               QPen(QColor("#EFEFEF"), BORDER));
}
