/*
 * Builds the whole board in its constructor, from top to bottom: the grid of smileys, the
 * promotion, and a shaded ground as high as both together. Sizes are taken from the stage at that
 * moment and don't follow later changes. Building a board also logs that it was shown, so one
 * should be made only to be seen.
 */
#include "ui/chat/composer/SmileyBoard.h"

#include "clips/Clips.h"
#include "logic/Game.h"
#include "logic/managers/AnalyticsConstants.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "ui/fill.h"
#include "util/UIUtils.h"

#include <QLinearGradient>

namespace {

constexpr int ROWS = 3, MOST_COLUMNS = 13, COLUMNS_OF_PHONE = 6;
constexpr double GAP_ACROSS = 15, GAP_DOWN = 10, SHADE = 20;

// One smiley each, in the order of their frames.
NodePtr makeGrid(double ratio) {
    const auto measure = Clips::make("SmileysPhone");
    const double across = GAP_ACROSS * ratio, down = GAP_DOWN * ratio;
    const double width = measure->width(), height = measure->height();
    // At least one column remains on a very narrow stage, and 13 are the limit, which makes 39
    // smileys at most.
    const int columns = std::clamp(int((UIUtils::stageWidth() - across) / (height * ratio + across)), 1, MOST_COLUMNS);
    const auto grid = std::make_shared<Node>();
    for (int i = 0; i < ROWS * columns; ++i) {
        const auto smiley = Clips::make(columns > COLUMNS_OF_PHONE ? "SmileysTab" : "SmileysPhone");
        // Frames count from 1. With 6 columns, `i` = 8 shows frame 9 in the third column of the
        // second row.
        smiley->gotoAndStop(i + 1);
        smiley->x = i % columns * (width + across);
        smiley->y = i / columns * (height + down); // NOLINT(bugprone-integer-division): the row
        grid->add(smiley);
    }
    grid->scaleX = grid->scaleY = ratio;
    return grid;
}

} // namespace

SmileyBoard::SmileyBoard() {
    Game::instance().trackerManager->logEvent(AnalyticsConstants::SHOW_PARLEZO_AD_WHEN_WHEN_USER_TAPS_ON_SMILEY_EVENT);
    // Smileys shrink on a small stage but don't grow beyond their drawn size; the promotion below
    // uses the uncapped ratio.
    const double ratio = std::min(UIUtils::scaleRatio(), 1.0), gap = GAP_DOWN * ratio;
    // Added first so that it lies beneath the rest, but drawn last, when the height is known.
    const auto ground = addNew<Shape>();
    // Returns the lower edge of the part, from which the next one is placed. A part has to be
    // scaled before, as its width and height are read here.
    const auto inMiddle = [this](const NodePtr &part, double top) {
        part->x = (UIUtils::stageWidth() - part->width()) / 2;
        part->y = top;
        add(part);
        return top + part->height();
    };
    const double gridEnd = inMiddle(makeGrid(ratio), gap);

    const auto promotion = Clips::make("FindOutMoreParlezo");
    fill(*promotion, {{"description", "PARLEZO_AD_SMILEYS"}, {"findOutMoreBtn.textfield", "FIND_OUT_MORE_BTN"}});
    promotion->scaleX = promotion->scaleY = UIUtils::scaleRatio();
    const double end = inMiddle(promotion, gridEnd + gap) + gap;

    // The shade covers the upper 20 pixels; below them the gradient goes on in its last colour.
    QLinearGradient shade(0, 0, 0, SHADE);
    shade.setColorAt(0, "#ACACAC");
    shade.setColorAt(0.5, "#CDCDCD");
    shade.setColorAt(1, "#DCDCDC");
    ground->draw(rectangle({0, 0, double(UIUtils::stageWidth()), end}), shade);
}
