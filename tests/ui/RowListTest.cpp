/*
 * Checks a list that keeps nodes for just a few rows, however many entries it has. Its caller
 * gives the count, a drawing, a way to fill a row, the taps and, if rows differ, their heights;
 * show() may be called again later, even by a tap on one of the rows. The scroller moves the list,
 * and tapped collects the entries whose taps arrived.
 */
#include "ui/scroll/RowList.h"
#include "clips/FBListItem.h"
#include "platform/text/Text.h"
#include "support/GameStage.h"
#include "support/HeardSounds.h"
#include "ui/fill.h"
#include "ui/scroll/ScrollController.h"

#include <gtest/gtest.h>

namespace {

// Every tenth entry is a title.
struct Rows : testing::Test {
    GameStage game;
    HeardSounds &sounds = HeardSounds::of(game.world);
    NodePtr screen = game.stage.root->addNew<Node>();
    std::shared_ptr<RowList> list = screen->addNew<RowList>();
    ScrollController scroller;
    std::vector<int> tapped;

    void show(int count) {
        list->show({.count = count,
                    .drawing = "FBListItem",
                    .fill =
                        [](Clip &clip, int entry) {
                            auto &row = static_cast<FBListItem &>(clip);
                            entry % 10 == 0 ? row.convertToLetterState() : row.convertToFriendState();
                            if (entry % 10 != 0)
                                row.gotoAndStop(1);
                            write(row, entry % 10 == 0 ? "letter" : "friendsName", "Entry " + QString::number(entry));
                        },
                    .taps = {{"", [this](int entry) { tapped.push_back(entry); }}},
                    .height =
                        [](int entry) {
                            return entry % 10 == 0 ? FBListItem::LETTER_STATE_HEIGHT : FBListItem::FRIEND_STATE_HEIGHT;
                        }});
    }
    void SetUp() override { scroller.addScrollControll(list, screen, QRectF(0, 0, 640, 960)); }
};

} // namespace

TEST_F(Rows, fewShowAListOfAnyLength) {
    show(5000);
    size_t most = 0;
    for (int i = 0; i < 200; ++i) {
        // Every third step goes 20 times as far, so the list jumps back and forth: to 5820 at i =
        // 3, then to 388 at i = 4.
        scroller.scrollTo({0, i * 97. * (i % 3 == 0 ? 20 : 1)});
        game.tick();
        most = std::max(most, list->children().size());
        const double middle = scroller.scrollPosition().y() + 480;
        int entry = 0;
        // Ends at the entry that covers the middle of the screen, the last one whose top is not
        // below it.
        while (list->topOf(entry + 1) <= middle)
            ++entry;
        const Text *const name = game.text("Entry " + QString::number(entry));
        EXPECT_LT(std::abs(name->bounds(game.stage.root.get()).center().y() - 480), 100);
    }
    EXPECT_LE(most, 14);
    scroller.scrollToBottom();
    game.tick();
    game.tap(*game.text("Entry 4999"));
    EXPECT_EQ(tapped, std::vector<int>{4999});
    EXPECT_EQ(sounds.names, QStringList("buttonClick"));
}

TEST_F(Rows, areReplacedFromInsideTheirOwnTap) {
    show(50);
    game.tap(*game.text("Entry 0"));
    EXPECT_TRUE(tapped.empty()) << "a title";
    list->show({.count = 30,
                .drawing = "LanguageListMiddle",
                .fill = [](Clip &row, int entry) { write(row, "textfield", "Row " + QString::number(entry)); },
                .taps = {{"", [this](int) { show(3); }}}});
    // This tap runs show(3), which replaces the list's callbacks while one of them is running. One
    // title and two friends remain.
    game.tap(*game.text("Row 5"));
    EXPECT_EQ(list->bounds().height(), 242);
    game.tap(*game.text("Entry 2"));
    EXPECT_EQ(tapped, std::vector<int>{2});
}

TEST_F(Rows, doNotTakeATapThatWasMeantForAnotherList) {
    show(50);
    // The press belongs to the first list and the release to the second, so neither may get a tap.
    game.touches.press({300, 400});
    show(40);
    game.touches.release({300, 400});
    EXPECT_TRUE(tapped.empty());
}

TEST_F(Rows, mayLoseTheirScreenInATap) {
    list->show({.count = 3000,
                .drawing = "LanguageListMiddle",
                .fill = [](Clip &, int) {},
                .taps = {{"", [this](int) {
                              // The handler ends the scrolling, takes the screen off the stage and
                              // drops the test's own pointers while its tap is still being
                              // delivered. The frames that follow give anything that still reaches
                              // for the list a chance to show itself.
                              scroller.removeScrollControll();
                              screen->removeFromParent();
                              screen.reset();
                              list.reset();
                          }}}});
    game.touches.press({300, 400});
    game.touches.release({300, 400});
    game.tick(3);
    EXPECT_FALSE(list);
}
