/*
 * Stacks two titled panels and rebuilds this stack at each update. The panel of playlists is made
 * once and kept, so the chosen tab survives new data, while the graph and the panel round it are
 * made anew from the weeks. The screen holds on to the current graph so that its tooltip can be
 * removed from outside.
 */
#include "ui/chat/stats/StatsScreen.h"

#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/chat/stats/GamesWonPanel.h"
#include "ui/chat/stats/MostSentPanel.h"
#include "ui/chat/stats/WeeksGraph.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

namespace {

constexpr double TITLE_HEIGHT = 38;

std::shared_ptr<Text> title(const QString &key, double top) {
    return textField({.font = "Sansation Regular", .size = 28, .color = "#333333", .alignment = Qt::AlignHCenter},
                     {0, top, UIUtils::DEFAULT_WIDTH, TITLE_HEIGHT}, TranslationManager::getText(key));
}

} // namespace

// The panel reads the member, as the parameter has been moved from by then; _challenge is declared
// first and is therefore ready.
StatsScreen::StatsScreen(std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &)
    : _challenge(std::move(challenge))
    , _mostSent(std::make_shared<MostSentPanel>(*_challenge)) {}

void StatsScreen::update(const WeeklyStatsList &weeks) {
    constexpr double MARGIN = 20, GAP = 10, GAP_OF_PANELS = 25;
    removeChildren();
    _mostSent->update(weeks);
    _graph = std::make_shared<WeeksGraph>(*weeks);
    const auto gamesWon = std::make_shared<GamesWonPanel>(*_challenge, weeks, _graph);

    // The panels stand at 20 + 38 + 10 = 68 and, with the second title at 68 + 356 + 25 = 449, at
    // 497.
    _mostSent->y = MARGIN + TITLE_HEIGHT + GAP;
    const double middle = _mostSent->y + MostSentPanel::HEIGHT + GAP_OF_PANELS;
    gamesWon->y = middle + TITLE_HEIGHT + GAP;
    // What scrolls begins above the first title.
    addNew<Shape>()->draw(rectangle({0, 0, UIUtils::DEFAULT_WIDTH, gamesWon->y + GamesWonPanel::HEIGHT}),
                          Qt::transparent);
    add(title("STATS_MOST_SENT_PLAYLISTS", MARGIN));
    add(title("STATS_GAMES_WON", middle));
    for (const NodePtr &panel : {NodePtr(_mostSent), NodePtr(gamesWon)}) {
        panel->x = (UIUtils::DEFAULT_WIDTH - StatsPanel::WIDTH) / 2;
        add(panel);
    }
}

void StatsScreen::cleanupTooltip() {
    // There is no graph before the first update.
    if (_graph)
        _graph->removeTooltip();
}
