/*
 * Builds the welcome of a new VIP as a node of its own instead of a bottom sheet, so it brings its
 * own curtain, position and scale. The constructor fills the panel and wires its button. The back
 * key is added on arrival, and both take the whole node off its parent.
 */
#include "ui/popups/VipIntroductionPopUp.h"

#include "clips/Clips.h"
#include "logic/GameConstants.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "util/UIUtils.h"

VipIntroductionPopUp::VipIntroductionPopUp() {
    MobileUIUtils::addCurtainBackground(*this);
    const auto panel = Clips::make("IntroductionVIP");
    panel->x = UIUtils::stageWidth() / 2.;
    panel->y = UIUtils::stageHeight() / 2.;
    panel->scaleX = panel->scaleY = UIUtils::scaleRatio();
    add(panel);
    // The number of games comes from the constants of the game. The 40 in the name of the clip
    // `upTo40Games` has no part in it.
    const QString games = QString::number(GameConstants::instance().maxDisplayedChallengesVip);
    fill(*panel, {{"title.textfield", "THANK_YOU_UPGRADING_TITLE"},
                  {"vipBenefits", "YOUR_VIP_BENEFITS"},
                  {"adFree.textfield", "VIP_FEATURE_AD_FREE"},
                  {"longerMusic.textfield", "VIP_FEATURE_LONGER_MUSIC_CLIPS"},
                  {"hd.textfield", "VIP_FEATURE_SOUND_QUALITY"},
                  {"upTo40Games.textfield", "VIP_FEATURE_MORE_GAMES", "{count}", games},
                  {"bubble.alsoTextfield", "VIP_BUBBLE_ALSO"},
                  {"bubble.chatTextfield", "VIP_BUBBLE_CHAT"},
                  {"button.text", "OK_BTN"},
                  {"calendar.days", "DAYS_LABEL"}});
    panel->child("profilePhoto")->child("vip")->visible = false;
    panel->child("button")->on(Event::CLICK, [this] { removeFromParent(); });
}

// Registered in `_context`, which `departed` closes, and so on arrival rather than once in the
// constructor.
void VipIntroductionPopUp::arrived() {
    registerBackButtonForAndroid(_context, [this] { removeFromParent(); });
}
