/*
 * Lays out a scaled header and a content node beneath it, which derived screens fill. The content
 * is added before the header, so it scrolls away behind it. Scrolling begins at the first arrival,
 * with the position and footer height set until then.
 */
#include "ui/screens/PageScreen.h"

#include "clips/Clips.h"
#include "logic/sounds/SoundManager.h"
#include "ui/backKey.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

PageScreen::PageScreen(const QByteArray &header)
    : _header(Clips::make(header)) {
    for (const NodePtr &layer : {_content, NodePtr(_header)})
        layer->scaleX = layer->scaleY = UIUtils::widthRatio();
    _content->y = _header->height();
    MobileUIUtils::addCurtainBackground(*this);
    add(_content);
    add(_header);
    onTap(*_header, "backButton", [this] { goBack(); });
    _scroller.horizontalScrollingEnabled = false;
    _scroller.paddingBottom = GAP;
}

void PageScreen::setTitle(const QString &key) {
    fill(*_header, {{"headerText", key}});
}

void PageScreen::setTitle(const QString &key, double left, double right) {
    Node &title = *_header->child("headerText");
    title.x = left;
    title.setWidth(right - left);
    setTitle(key);
}

void PageScreen::addInPanel(const NodePtr &list, double gap) {
    MobileUIUtils::addInPanel(*_content, list, _content->bounds().bottom() + gap);
}

void PageScreen::arrived() {
    registerBackButtonForAndroid(_context, [this] {
        SoundManager::play(SoundBundler::SoundButtonClick);
        goBack();
    });
    Screen::arrived();
    // A screen that returns has its content in a window already and keeps its scroll control. This
    // can't be done in the constructor, as `shared_from_this` needs an owner first.
    if (!_content->window)
        _scroller.addScrollControll(
            _content, shared_from_this(),
            QRectF(0, _content->y, UIUtils::stageWidth(), UIUtils::stageHeight() - _content->y - _footerHeight));
}
