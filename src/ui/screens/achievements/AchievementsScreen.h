#pragma once
#include "platform/data/JsonReader.h"
#include "ui/screens/PageScreen.h"
#include "ui/scroll/RowList.h"

// What the player is rewarded for, and how far they have come. Covered until the list comes.
class AchievementsScreen final : public PageScreen {
public:
    AchievementsScreen();

    void setAchievementsList(const std::vector<JsonReader> &achievements);

    // What a row shows: a level on its way, and the one that was won before it, if any.
    struct Award {
        JsonReader level, won;
    };

private:
    void refresh() override;
    void departed() override;
    void showList();
    void showAchievement(Clip &row, int entry) const;
    // The device may collect them, too: the way there, or to a log-in.
    void showGameService();
    void offerSignIn();

    NodePtr _loading, _serviceButton;
    std::vector<Award> _awards;
    const std::shared_ptr<RowList> _list = std::make_shared<RowList>();
};
