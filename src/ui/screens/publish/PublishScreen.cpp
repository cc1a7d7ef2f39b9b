/*
 * Sets up what the publishing screens share: it shows the picture, scales the drawing, and leads
 * both the button and the Enter key to the showOff of the subclass. Enter sends a click to the
 * button, so both ways clear the focus first.
 */
#include "ui/screens/publish/PublishScreen.h"

#include "clips/Clips.h"
#include "platform/input/Keyboard.h"
#include "ui/onTap.h"
#include "ui/pictures/showPrint.h"
#include "util/UIUtils.h"

PublishScreen::PublishScreen(const QByteArray &view, const ScreenshotData &data, QSizeF room)
    : PageScreen("MoreHeader")
    , _data(data)
    , _view(Clips::make(view))
    , _field(*_view->child<ZefTextField>("textInput")) {
    setTitle("SHARE_RESULT");
    showPrint(*_view->child("screenshotContainer"), data.screenshot, room);
    _field.input().returnKey = Qt::EnterKeyDone;
    _field.onEnterPressed = [this] { _view->child("showOffButton")->send(Event::CLICK); };
    onTap(*_view, "showOffButton", [this] {
        Keyboard::instance().clearFocus();
        showOff();
    });

    // The whole of it shall be seen at once, on wide stages too.
    _view->scaleX = _view->scaleY = UIUtils::scaleRatio() / UIUtils::widthRatio();
    // Centres the scaled drawing: at a scale of 0.8 a tenth of the default width stays free on
    // either side.
    _view->x = UIUtils::DEFAULT_WIDTH * (1 - _view->scaleX) / 2;
    _scroller.paddingBottom = 0;
    _content->add(_view);
}
