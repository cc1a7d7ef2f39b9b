#pragma once
#include "logic/records/Lists.h"
#include "ui/chat/ChatTab.h"

class GameUser;
class StatsScreen;

// The numbers of the two players. Asked for when they are first looked at, and again after a failure.
class StatsTab final : public ChatTab {
public:
    StatsTab(double top, std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &user);

    // Null when they could not be had.
    void update(const WeeklyStatsList &weeks);

protected:
    void arrived() override;

private:
    const std::shared_ptr<PvPStatus> _challenge;
    const std::shared_ptr<StatsScreen> _stats;
    bool _isKnown = false;
};
