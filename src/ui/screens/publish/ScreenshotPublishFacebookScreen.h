/*
 * Fits the shared publishing screen to Facebook by overriding its refresh and showOff.
 */
#pragma once
#include "ui/screens/publish/PublishScreen.h"

class ScreenshotPublishFacebookScreen final : public PublishScreen {
public:
    explicit ScreenshotPublishFacebookScreen(const ScreenshotData &data);

private:
    void refresh() override;
    void showOff() override;
};
