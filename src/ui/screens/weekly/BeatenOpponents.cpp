/*
 * Lines up the pictures of the beaten opponents and lets the strip slide. show() fills the strip
 * and keeps the photos; startSliding() and showRewards() work on those, and so do nothing for a
 * player who beat nobody. A frame slot moves the strip until stopSliding() or release().
 */
#include "ui/screens/weekly/BeatenOpponents.h"

#include "clips/Clips.h"
#include "logic/records/PvPStatus.h"
#include "logic/texts/TranslationManager.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/text/TextFitting.h"
#include "ui/pictures/PlayerPicture.h"
#include "ui/widgets/textField.h"
#include "ui/writeName.h"
#include "util/UIUtils.h"

namespace {

// The band behind them is so high, and begins so much above their list.
constexpr double HEIGHT = 130, BAND_ABOVE_LIST = 20;
constexpr double PHOTO_WIDTH = 136, TOP = 30;

std::shared_ptr<Clip> photoOf(const PvPStatus &opponent) {
    auto photo = Clips::make("WeeklyProfilePhoto");
    writeName(*photo, "textfield", opponent.getOpponentName(), 1); // smaller letters could not be read
    PlayerPicture::of(opponent).showIn(*photo->child<Clip>("picture"));
    return photo;
}

NodePtr consolation(double stageWidth) {
    constexpr QSizeF SIZE(600, 105);
    const auto text = textField(
        {.font = "Sansation Bold", .size = 25, .color = "#3F3F3F", .alignment = Qt::AlignHCenter, .leading = 2},
        {{(stageWidth - SIZE.width()) / 2, TOP}, SIZE}, TranslationManager::getText("BETTER_LUCK_NEXT_TIME_TR"));
    text->setWordWrap(true);
    reduceFontSizeIfHeightTooBig(*text);
    return text;
}

} // namespace

void BeatenOpponents::show(const LastWeek &week, Node &pictureList) {
    // The strip lives in a scaled clip, so the stage is measured in the clip's units: 960 wide at
    // a scale of 1.5 makes 640.
    const double stageWidth = UIUtils::stageWidth() / UIUtils::scaleRatio();
    const double width = PHOTO_WIDTH * week.wins();
    Node &strip = *pictureList.child("container");
    // The clip's origin is the middle of the stage; this puts the strip's origin at the left edge.
    strip.x = -stageWidth / 2;
    strip.y = -BAND_ABOVE_LIST;
    if (week.beaten.empty())
        return strip.add(consolation(stageWidth));

    // A finger may also move the strip between two pictures.
    strip.addNew<Shape>()->draw(rectangle({0, 0, width, HEIGHT}), Qt::transparent);
    // On a stage 640 wide, three photos take 408 and start at 116. Five take 680, more than there
    // is, and start at 0.
    double left = std::max(0., (stageWidth - width) / 2);
    for (const auto &opponent : week.beaten) {
        const auto photo = photoOf(*opponent);
        // The drawing need not begin at its own origin, so its left edge is taken off.
        photo->x = left - photo->canvas().left();
        photo->y = TOP;
        strip.add(photo);
        _photos.push_back(photo);
        left += PHOTO_WIDTH;
    }
}

void BeatenOpponents::startSliding(Context &scope) {
    // Safe to call repeatedly: a second slot would move the strip twice a frame.
    if (_photos.empty() || _sliding)
        return;
    Node &strip = *_photos.front()->parent();
    const double stageWidth = UIUtils::stageWidth() / UIUtils::scaleRatio();
    _scroller.addScrollControll(strip.shared_from_this(), strip.parent()->shared_from_this(),
                                {strip.x, strip.y, stageWidth, HEIGHT});
    _sliding = scope.frame([this] { _scroller.autoSlide(); });
}

void BeatenOpponents::stopSliding() {
    // _sliding stays set, so startSliding() has no effect until release() clears it.
    if (_sliding)
        _sliding->remove();
}

void BeatenOpponents::release() {
    _scroller.removeScrollControll();
    // The photos are kept, so a new scope can start the sliding again.
    _sliding = nullptr;
}

void BeatenOpponents::showRewards() const {
    for (const auto &photo : _photos)
        photo->gotoAndPlay(2);
}
