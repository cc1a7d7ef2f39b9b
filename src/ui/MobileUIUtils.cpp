/*
 * Builds the backgrounds that screens share: a plain ground, the curtain, and list panels. The
 * curtain is painted once at stage size and cut into two pictures. Whole, it is laid over the
 * stage; its halves are scaled back to design units and placed so that their inner edges lie where
 * those of a half of 383 x 1373 would.
 */
#include "ui/MobileUIUtils.h"

#include "clips/Clips.h"
#include "platform/display/Bitmap.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/World.h"
#include "util/UIUtils.h"

#include <algorithm>
#include <cmath>

using namespace UIUtils;

namespace {

constexpr QSizeF CURTAIN_HALF(383, 1373);

// Drawn at its first use, and shared by all screens.
struct Curtain {
    // The order counts: both halves are cut from whole, which must be made before them.
    const QImage whole = draw(), left = half(0), right = half(stageWidth() / 2);

    static const Curtain &shared() { return World::current().get<Curtain>(); }

private:
    // Takes the largest scale that is needed. With a ratio of 1 and a stage of 800 x 1500, the
    // needs are 1, 1.092 and 1.044; a half of 383 would become 418.4 wide, is rounded up to 419,
    // and the final scale is 1.094.
    static QImage draw() {
        // A stage may be taller or wider than the design.
        const double needed =
            std::max({scaleRatio(), stageHeight() / CURTAIN_HALF.height(), stageWidth() / 2. / CURTAIN_HALF.width()});
        // Where the halves met within a pixel, a line would show.
        const double width = std::ceil(CURTAIN_HALF.width() * needed), scale = width / CURTAIN_HALF.width();
        Node curtain;
        for (const auto *half : {"EndingCurtainLeft", "EndingCurtainRight"}) {
            const auto clip = Clips::make(half);
            clip->scaleX = clip->scaleY = scale;
            // The first half ends at the middle of the stage, the second begins there.
            clip->x = stageWidth() / 2 - (curtain.children().empty() ? width : 0);
            // What is too tall is cut off evenly above and below.
            clip->y = (stageHeight() - CURTAIN_HALF.height() * scale) / 2;
            curtain.add(clip);
        }
        return curtain.picture({}, {stageWidth(), stageHeight()});
    }
    QImage half(int x) const { return whole.copy(x, 0, stageWidth() / 2, stageHeight()); }
};

// What can be seen of it when it is closed, in the place of the whole half.
std::shared_ptr<Bitmap> addHalfCurtain(Node &parent, const QImage &picture) {
    // From stage pixels back to the units of the design.
    const QSizeF shown = QSizeF(picture.size()) / scaleRatio();
    const auto half = parent.addNew<Bitmap>();
    half->setPicture(picture, shown);
    // Shares the difference between top and bottom: 1500 units shown give -63.5.
    half->y = (CURTAIN_HALF.height() - shown.height()) / 2;
    return half;
}

} // namespace

NodePtr MobileUIUtils::createDefaultBackground(QColor color) {
    const auto ground = std::make_shared<Shape>();
    ground->draw(rectangle(QRectF(0, 0, stageWidth(), stageHeight())), color);
    return ground;
}

void MobileUIUtils::addCurtainBackground(Node &parent) {
    parent.addNew<Bitmap>()->setPicture(Curtain::shared().whole, QSizeF(stageWidth(), stageHeight()));
}
void MobileUIUtils::addLeftCurtain(Node &parent) {
    const auto half = addHalfCurtain(parent, Curtain::shared().left);
    // Keeps the inner edge at 383: a picture 400 wide starts at -17.
    half->x = CURTAIN_HALF.width() - half->width();
}
void MobileUIUtils::addRightCurtain(Node &parent) {
    addHalfCurtain(parent, Curtain::shared().right);
}

NodePtr MobileUIUtils::createListDefaultBackground(double listHeight) {
    const auto panel = std::make_shared<Shape>();
    // Drawn first, as the panel covers its upper 20 units and leaves 5 to show as an edge below.
    panel->draw(rectangle({0, listHeight - 20, 610, 25}, 0, 20), QColor("#C1BEBC"), QPen(QColor("#C1BEBC"), 1));
    panel->draw(rectangle({0, 0, 610, listHeight}, 20), QColor("#E3DEDB"), QPen(QColor("#EFEFEF"), 3));
    return panel;
}

NodePtr MobileUIUtils::createListDefaultLineSeparator() {
    const auto line = std::make_shared<Shape>();
    // Two strips that touch at 1: the darker from -1, the lighter down to 3.
    line->draw(rectangle({0, -1, 609, 2}), QColor("#CAC8C8"));
    line->draw(rectangle({0, 1, 609, 2}), QColor("#F1EFED"));
    return line;
}

void MobileUIUtils::addInPanel(Node &page, const NodePtr &list, double top) {
    constexpr double WIDTH = 610; // also while the list is empty
    // The height is read once, so the list must be filled by now.
    const NodePtr panel = createListDefaultBackground(list->height());
    // The panel is added first and so lies behind the list.
    for (const NodePtr &part : {panel, list}) {
        part->x = (DEFAULT_WIDTH - (list->width() > 0 ? list->width() : WIDTH)) / 2;
        part->y = top;
        page.add(part);
    }
}
