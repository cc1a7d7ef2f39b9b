#pragma once
#include "clips/PvpListElement.h"
#include "logic/records/PvPStatus.h"
#include "ui/scroll/RowList.h"

// The challenges of the player, a cell for each. A stroke over a cell uncovers its delete button, and the next one
// covers it again. When other games come under the finger, a tap that was meant for the former ones does nothing.
class GameList final : public Node {
public:
    using Challenges = std::vector<std::shared_ptr<PvPStatus>>;

    // What it calls when a tap leads away; and when that is to the chat, from which the player comes back to the same
    // cell.
    GameList(std::function<void()> onLeave, std::function<void()> onChat);

    void show(const Challenges &challenges);
    // The same ones, after something in them has changed.
    void refresh();

    int count() const { return int(_challenges.size()); }
    double height() const override { return _cells->topOf(count()); }

private:
    void fillCell(PvpListElement &cell, int entry) const;
    bool isMeant() const;
    void goOn(int entry);
    void chat(int entry) const;
    void stroke(PvpListElement &cell, int entry, int direction);

    const std::function<void()> _onLeave, _onChat;
    Challenges _challenges;
    std::optional<double> _movedAt;        // by the clock
    std::shared_ptr<PvPStatus> _deletable; // whose delete button shows; or none
    const std::shared_ptr<RowList> _cells = addNew<RowList>();
};
