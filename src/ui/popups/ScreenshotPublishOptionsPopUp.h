#pragma once
#include "logic/records/ScreenshotData.h"
#include "ui/popups/BottomSheet.h"

// Asks where a picture of the game shall be published, as far as the device has an app for it.
class ScreenshotPublishOptionsPopUp final : public BottomSheet {
public:
    explicit ScreenshotPublishOptionsPopUp(const ScreenshotData &data);

private:
    void placeButtons();

    const ScreenshotData _data;
};
