#pragma once
#include "clips/ZefTextField.h"
#include "logic/records/ScreenshotData.h"
#include "ui/screens/PageScreen.h"

// A picture of the game, a field to say something about it, and the one button that publishes both.
class PublishScreen : public PageScreen {
protected:
    // The drawing has a `textInput`, a `screenshotContainer` with this room, a `showOffButton` and a `plate`.
    PublishScreen(const QByteArray &view, const ScreenshotData &data, QSizeF room);

    virtual void showOff() = 0;

    const ScreenshotData _data;
    const std::shared_ptr<Clip> _view;
    ZefTextField &_field;
};
