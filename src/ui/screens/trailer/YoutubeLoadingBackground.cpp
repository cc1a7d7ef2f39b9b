/*
 * Stacks a backdrop, a loading overlay and a close key, in this order, so that the key lies on
 * top. The node itself is not scaled, so the key's size and its distance from the corner are.
 */
#include "ui/screens/trailer/YoutubeLoadingBackground.h"

#include "clips/Clips.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "ui/widgets/LoadingOverlay.h"
#include "util/UIUtils.h"

YoutubeLoadingBackground::YoutubeLoadingBackground(const std::function<void()> &onClose) {
    constexpr double TO_THE_EDGES = 5;
    const double scale = UIUtils::scaleRatio();
    add(MobileUIUtils::createDefaultBackground());
    addNew<LoadingOverlay>(UIUtils::stageWidth(), UIUtils::stageHeight(), scale);

    const auto closeButton = Clips::make("CloseKey");
    closeButton->name = "closeButton";
    closeButton->x = closeButton->y = TO_THE_EDGES * scale;
    closeButton->scaleX = closeButton->scaleY = scale;
    add(closeButton);
    onTap(*closeButton, {}, onClose);
}
