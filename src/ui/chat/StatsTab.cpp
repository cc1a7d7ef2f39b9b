/*
 * Holds the two players' numbers, scaled to fit between the header and a foot, and asks the
 * controller for them on arrival; update then ends the loading and passes them on, or leaves them
 * open to another request.
 */
#include "ui/chat/StatsTab.h"

#include "clips/Clips.h"
#include "logic/controller/ChatController.h"
#include "logic/Game.h"
#include "ui/chat/stats/StatsScreen.h"
#include "util/UIUtils.h"

StatsTab::StatsTab(double top, std::shared_ptr<PvPStatus> challenge, const std::shared_ptr<GameUser> &user)
    : ChatTab(top)
    , _challenge(std::move(challenge))
    , _stats(std::make_shared<StatsScreen>(_challenge, user)) {
    constexpr double DESIGN_HEIGHT = 770, MARGIN_BELOW = 25;
    const double height = UIUtils::stageHeight() - top;
    // With a width ratio of 1.5 and 924 pixels below the header, 924 / 770 = 1.2 is the smaller; x
    // then centres the drawing.
    const double scale = std::min(UIUtils::widthRatio(), height / DESIGN_HEIGHT);
    _stats->scaleX = _stats->scaleY = scale;
    _stats->x = (UIUtils::stageWidth() - UIUtils::DEFAULT_WIDTH * scale) / 2;
    _stats->y = top;
    _page->add(_stats);
    _scroller.addScrollControll(_stats, _page, QRectF(0, top, UIUtils::stageWidth(), height - MARGIN_BELOW));
    const auto foot = Clips::make("StatsFoot");
    foot->scaleX = foot->scaleY = UIUtils::widthRatio();
    foot->y = UIUtils::stageHeight() - MARGIN_BELOW;
    _page->add(foot);
}

void StatsTab::arrived() {
    // A return while the request is still out doesn't send a second one.
    if (_isKnown || isLoading())
        return;
    setLoading(true);
    Game::instance().chatController->getStats(_challenge);
}

void StatsTab::update(const WeeklyStatsList &weeks) {
    setLoading(false);
    _isKnown = weeks != nullptr;
    if (weeks)
        _stats->update(weeks);
}
