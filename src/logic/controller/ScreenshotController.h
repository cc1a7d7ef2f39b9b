#pragma once
#include "logic/controller/AbstractController.h"

struct ScreenshotData;

class ScreenshotController final : public AbstractController {
public:
    using AbstractController::AbstractController;

    // The name says in the analytics on which screen it was taken.
    void showScreenshotPublishOptions(const ScreenshotData &screenshot, const QString &screenName);
    const QString &screenName() const { return _screenName; }

private:
    QString _screenName;
};
