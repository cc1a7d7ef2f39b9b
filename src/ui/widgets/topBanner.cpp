/*
 * Makes the banner from one of two clips, scaled to the stage, with a badge for premium.
 */
#include "ui/widgets/topBanner.h"

#include "clips/Clips.h"
#include "logic/GameConstants.h"
#include "util/UIUtils.h"

NodePtr topBanner() {
    const auto banner = Clips::make(UIUtils::useHighResAssets() ? "HighResPlaylistTopBanner" : "PlaylistTopBanner");
    // On a stage 960 wide this is 960 / 640 = 1.5.
    banner->scaleX = banner->scaleY = UIUtils::widthRatio();
    banner->keptAsPicture = true;
    if (GameConstants::instance().isPremium) {
        const auto badge = Clips::make("PremiumBadge");
        badge->name = "badge";
        banner->add(badge);
    }
    return banner;
}
