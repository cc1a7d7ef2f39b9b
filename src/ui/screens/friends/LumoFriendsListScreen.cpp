/*
 * Adds an explanation to the list of contacts. The question key and the veil both call
 * toggleExplanation(), which tells from the veil's parent whether the panel is open. Veil, panel
 * and the pause in scrolling therefore have to change together.
 */
#include "ui/screens/friends/LumoFriendsListScreen.h"

#include "logic/controller/FriendsController.h"
#include "logic/Game.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/screens/friends/LumoFriendsExplanationToolTip.h"
#include "util/UIUtils.h"

namespace {

constexpr QColor VEIL(0, 0, 0, 77);

} // namespace

LumoFriendsListScreen::LumoFriendsListScreen()
    : FriendsListScreen("LumoFriendsHeader", "LumoFooter",
                        Game::instance().friendsController->getLumoFriendsArrayAsFriendObject())
    , _veil(std::make_shared<Node>()) {
    _veil->add(MobileUIUtils::createDefaultBackground(VEIL));
    onTap(*_veil, "", [this] { toggleExplanation(); });
    onTap(*_header, "lumoQuestion", [this] { toggleExplanation(); });
}

void LumoFriendsListScreen::departed() {
    // Closes an open panel on leaving, so that the scrolling does not stay paused.
    if (_veil->parent())
        toggleExplanation();
    FriendsListScreen::departed();
}

void LumoFriendsListScreen::toggleExplanation() {
    if (_veil->parent()) {
        _veil->removeFromParent();
        _explanation->removeFromParent();
        return _scroller.resumeScrolling();
    }
    // Made at the first request and kept, so its place is worked out only once.
    if (!_explanation) {
        constexpr double PANEL_WIDTH = 601, TIP = 581.5; // the panel fills the stage, its tip lies under the key
        _explanation = std::make_shared<LumoFriendsExplanationToolTip>();
        const Node &key = *_header->child("lumoQuestion");
        const double scale = UIUtils::stageWidth() / PANEL_WIDTH;
        _explanation->scaleX = _explanation->scaleY = scale;
        // On a stage 1202 wide the scale is 2 and the tip lies 1163 from the panel's left edge.
        // Taking that from the middle of the key puts the tip under it.
        _explanation->x = (key.x + key.width() / 2) * UIUtils::widthRatio() - TIP * scale;
        _explanation->y = _header->canvas().height() * UIUtils::widthRatio();
    }
    add(_veil);
    add(_explanation);
    _scroller.pauseScrolling();
}
