#pragma once
#include "platform/clips/Clip.h"
#include "ui/screens/weekly/LastWeek.h"
#include "ui/scroll/HorizontalScrollController.h"

// Their pictures side by side, on a strip as wide as the stage. A long one slides by until it is touched.
class BeatenOpponents final {
public:
    // The list is a part of a clip that is centred on the stage.
    void show(const LastWeek &week, Node &pictureList);

    void startSliding(Context &scope);
    void stopSliding();
    // The scope has ended. No finger moves it any more.
    void release();
    // Each brings its popcorn.
    void showRewards() const;

private:
    std::vector<std::shared_ptr<Clip>> _photos;
    HorizontalScrollController _scroller;
    SlotPtr _sliding;
};
