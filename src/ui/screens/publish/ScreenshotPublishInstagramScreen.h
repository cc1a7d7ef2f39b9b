/*
 * Reuses the Twitter screen as it is, layout and letter count included, with Instagram's network
 * record.
 */
#pragma once
#include "ui/screens/publish/ScreenshotPublishTwitterScreen.h"

class ScreenshotPublishInstagramScreen final : public ScreenshotPublishTwitterScreen {
public:
    explicit ScreenshotPublishInstagramScreen(const ScreenshotData &data)
        : ScreenshotPublishTwitterScreen(data, PictureNetwork::INSTAGRAM) {}
};
