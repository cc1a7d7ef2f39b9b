/*
 * Shows the playlists of both players in two columns, for one of two views chosen by tabs. update
 * counts the playlists for both views and stores them in _lists; show then marks the tab and
 * refills the rows from what is stored, so a change of tab counts nothing again. The rows are made
 * once in the constructor and reused, and they get their first content from update.
 */
#include "ui/chat/stats/MostSentPanel.h"

#include "clips/Clips.h"
#include "logic/records/PvPWeeklyStats.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "ui/widgets/textField.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

constexpr double STRIP_HEIGHT = 72, PLAYERS_TOP = 74;
constexpr double TAB_MARGIN = 6; // beside the two tabs

std::shared_ptr<Text> emptyNotice() {
    constexpr QSizeF SIZE(400, 100);
    const auto notice =
        textField({.font = "Futura Medium", .size = 24, .color = "#4C626D", .alignment = Qt::AlignHCenter},
                  {{(StatsPanel::WIDTH - SIZE.width()) / 2, 200}, SIZE},
                  TranslationManager::getText("STAT_SCREEN_NO_CHALLENGE_SENT"));
    notice->setWordWrap(true);
    // The font shrinks first, since centring depends on the final height of the text.
    reduceFontSizeIfHeightTooBig(*notice);
    verticalCenterTextfield(*notice);
    return notice;
}

} // namespace

// The tabs are listed in the order of View, because show uses the view as their index. Tabs and
// rows add themselves to the panel while the members are still being built, which works because
// the base class is complete by then.
MostSentPanel::MostSentPanel(const PvPStatus &challenge)
    : StatsPanel(challenge, HEIGHT, PLAYERS_TOP)
    , _tabs{addTab(CurrentWeek, TAB_MARGIN, "STATS_CURRENT_WEEK_TAB"), addTab(AllTime, WIDTH / 2, "STATS_ALL_TIME_TAB")}
    , _opponentRows(addColumn("MostSentFriend", 0))
    , _userRows(addColumn("MostSentMe", WIDTH / 2))
    , _emptyNotice(emptyNotice()) {
    const auto strip = std::make_shared<Shape>();
    strip->draw(rectangle({0, 0, WIDTH, STRIP_HEIGHT}, 15, 0), QColor("#AF2733"));
    add(strip, 1); // on the panel, under all that lies on it
    add(_emptyNotice);
}

std::shared_ptr<Clip> MostSentPanel::addTab(View view, double x, const QString &key) {
    const auto tab = Clips::make("TabMostSentPlaylists");
    tab->x = x;
    fill(*tab, {{"tabName", key}});
    onTap(*tab, "", [this, view] { show(view); });
    add(tab);
    return tab;
}

MostSentPanel::Column MostSentPanel::addColumn(const QByteArray &drawing, double x) {
    constexpr double DISTANCE = 48, OVERLAP = 5; // with the pictures above them
    Column column;
    for (int i = 0; i < ROWS; ++i) {
        column[i] = Clips::make(drawing);
        column[i]->x = x;
        // _contentTop is 74 + 84 = 158 here, so the four rows stand at 153, 201, 249 and 297.
        column[i]->y = _contentTop - OVERLAP + i * DISTANCE;
        add(column[i]);
    }
    return column;
}

void MostSentPanel::update(const WeeklyStatsList &weeks) {
    const auto count = [](PvPWeeklyStats::Weeks counted) {
        return Lists{PvPWeeklyStats::getOpponentPlaylists(counted), PvPWeeklyStats::getUserPlaylists(counted)};
    };
    const PvPWeeklyStats::Weeks all = *weeks;
    _lists[AllTime] = count(all);
    // The current week is the last in the list. Without any weeks an empty range is counted,
    // instead of a last week that does not exist.
    _lists[CurrentWeek] = count(all.last(all.empty() ? 0 : 1));
    show(_view);
}

void MostSentPanel::show(View view) {
    _view = view;
    for (const View tab : {CurrentWeek, AllTime}) {
        _tabs[tab]->gotoAndStop(tab == view ? 2 : 1);
        // The open tab takes no taps, so a tap can only lead to the other view.
        setTappable(*_tabs[tab], tab != view);
    }
    const auto &[opponent, user] = _lists[view];
    // The notice replaces the rows only if both lists are empty; if one is, its column just stays
    // without words.
    _emptyNotice->visible = opponent.empty() && user.empty();
    for (const Column &column : {_opponentRows, _userRows})
        for (const auto &row : column)
            row->visible = !_emptyNotice->visible;
    // The lists begin with the most frequent playlist, so their fronts hold the highest counts.
    // One top count for both columns keeps their rows on the same scale.
    const int topCount = std::max(opponent.empty() ? 0 : opponent.front().count, user.empty() ? 0 : user.front().count);
    fillColumn(_opponentRows, opponent, topCount);
    fillColumn(_userRows, user, topCount);
}

void MostSentPanel::fillColumn(const Column &column, const Playlists &playlists, int topCount) {
    constexpr int MOST_SHOWN = 999;
    for (size_t i = 0; i < column.size(); ++i) {
        Clip &row = *column[i];
        // Rows beyond the end of the list get an empty name and a count of 0, which clears what
        // another view left in them.
        const auto [name, count] = i < playlists.size() ? playlists[i] : ChosenPlaylist{{}, 0};
        // A count of 999 is written as it is, 1000 as +999.
        const QString amount = count > MOST_SHOWN ? QString("+%1").arg(MOST_SHOWN) : QString::number(count);
        for (const char *field : {"underPlaylistName", "playlistName"})
            writeName(row, field, name, 1);
        for (const char *field : {"underAmountSent", "amountSent"})
            write(row, field, count > 0 ? amount : QString());
        row.gotoAndStop(UIUtils::getTargetFrame(count, topCount, row.totalFrames()));
    }
}
