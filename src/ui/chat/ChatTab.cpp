/*
 * Lays the page with its background and sets the scroller to vertical movement. setLoading drops
 * the old overlay before it adds another, so repeated calls with true leave one, not several.
 */
#include "ui/chat/ChatTab.h"

#include "ui/MobileUIUtils.h"
#include "ui/widgets/LoadingOverlay.h"
#include "util/UIUtils.h"

ChatTab::ChatTab(double top)
    : _top(top)
    , _page(addNew<Node>()) {
    _page->add(MobileUIUtils::createDefaultBackground("#EAEAEA"));
    _scroller.horizontalScrollingEnabled = false;
}

void ChatTab::setLoading(bool isLoading) {
    if (_loadingOverlay)
        _loadingOverlay->removeFromParent();
    _loadingOverlay.reset();
    if (!isLoading)
        return;
    _loadingOverlay =
        addNew<LoadingOverlay>(UIUtils::stageWidth(), UIUtils::stageHeight() - _top, UIUtils::widthRatio());
    _loadingOverlay->y = _top;
}
