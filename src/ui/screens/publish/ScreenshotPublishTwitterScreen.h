#pragma once
#include "ui/screens/publish/PictureNetwork.h"
#include "ui/screens/publish/PublishScreen.h"

// Hands the picture and the text to the app of the network. It stays, for another try.
class ScreenshotPublishTwitterScreen : public PublishScreen {
public:
    explicit ScreenshotPublishTwitterScreen(const ScreenshotData &data,
                                            const PictureNetwork &network = PictureNetwork::TWITTER);

private:
    void refresh() override;
    void showOff() override;
    void countLetters();

    const PictureNetwork &_network;
};
