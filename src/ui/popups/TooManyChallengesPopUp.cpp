/*
 * Tells the player that the list of challenges is full, on one of two panels. The protected
 * constructor writes the title, the limit and the way to make room, and wires the close button.
 * Each public constructor passes it the name of its panel and then fills in what only that panel
 * has.
 */
#include "ui/popups/TooManyChallengesPopUp.h"

#include "logic/Game.h"
#include "logic/GameConstants.h"
#include "logic/records/PvPStatus.h"
#include "ui/fill.h"
#include "ui/lineUp.h"
#include "ui/onTap.h"
#include "ui/popups/goPremium.h"

TooManyChallengesPopUp::TooManyChallengesPopUp(const QByteArray &panel)
    : BottomSheet(panel) {
    // The limit in force for this player, VIP or not, whereas `vipLimit` below is what an upgrade
    // would bring.
    const int limit =
        PvPStatus::getMaxDisplayedChallenges(GameConstants::instance(), Game::instance().isCurrentUserVip());
    fill(*_panel, {{"title", "CHALLENGE_LIMIT"},
                   {"limit", "REACHED_CHALLENGE_LIMIT", "{limit}", QString::number(limit)},
                   {"deleteTextfield", "DELETE_CHALLENGE_MOBILE_EXPLANATION"}});
    onTap(*_panel, "closeButton", [this] { close(); });
}

TooManyChallengesPopUp::TooManyChallengesPopUp()
    : TooManyChallengesPopUp("PopUpTooManyChallenges") {
    const QString vipLimit = QString::number(GameConstants::instance().maxDisplayedChallengesVip);
    fill(*_panel, {{"extendTitle", "EXTEND_YOUR_CHALLENGE_LIMIT", "{count}", vipLimit},
                   {"extendDescription", "UPGRADE_PLUS_CHALLENGE_LIMIT", "{count}", vipLimit},
                   {"upgrade.textfield", "UPGRADE_NOW_PLUS"}});
    lineUp({_panel->child("crown"), _panel->child("extendTitle")}, 10, 0);
    // `goPremium` is handed to `close` instead of being called beside it, so the sheet decides
    // when the shop or the store comes up.
    onTap(*_panel, "upgrade", [this] { close([] { goPremium("too many challenges"); }); });
}

TooManyChallengesVipPopUp::TooManyChallengesVipPopUp()
    : TooManyChallengesPopUp("PopUpTooManyChallengesPlus") {
    // These texts sit inside the `deleteAnimation` clip, which the other panel is not asked for.
    fill(*_panel, {{"deleteAnimation.deleteButton.textfield", "DELETE_BTN"},
                   {"deleteAnimation.waiting", "THEIR_TURN_LABEL"},
                   {"deleteAnimation.me", "ME"}});
}
