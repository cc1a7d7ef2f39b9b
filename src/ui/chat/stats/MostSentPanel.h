#pragma once
#include "logic/records/ChosenPlaylist.h"
#include "logic/records/Lists.h"
#include "ui/chat/stats/StatsPanel.h"

#include <array>

class Clip;
class Text;

// The playlists that each player has sent most often, in this week or in all.
class MostSentPanel final : public StatsPanel {
public:
    static constexpr double HEIGHT = 356;

    explicit MostSentPanel(const PvPStatus &challenge);
    // Keeps to the view that the player has chosen.
    void update(const WeeklyStatsList &weeks);

private:
    enum View { CurrentWeek, AllTime };
    using Playlists = std::vector<ChosenPlaylist>; // the most frequent first
    struct Lists {
        Playlists opponent, user;
    };
    static constexpr int ROWS = 4;
    using Column = std::array<std::shared_ptr<Clip>, ROWS>;

    std::shared_ptr<Clip> addTab(View view, double x, const QString &key);
    Column addColumn(const QByteArray &drawing, double x);
    void show(View view);
    static void fillColumn(const Column &column, const Playlists &playlists, int topCount);

    View _view = AllTime;
    std::array<Lists, 2> _lists; // by view
    const std::array<std::shared_ptr<Clip>, 2> _tabs;
    const Column _opponentRows, _userRows;
    const std::shared_ptr<Text> _emptyNotice;
};
