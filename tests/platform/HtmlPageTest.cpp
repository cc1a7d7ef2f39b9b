/*
 * Scrolls a long HTML page by drags and the wheel and taps its links. Touches go in as stage
 * points, rendered pictures serve to compare scroll positions, and a replaced opener collects the
 * addresses that would be opened.
 */
#include "platform/text/HtmlPage.h"

#include "platform/device/AddressGate.h"
#include "platform/display/Stage.h"
#include "platform/input/Touches.h"
#include "platform/World.h"

#include <gtest/gtest.h>

TEST(HtmlPage, isDraggedAndOpensItsLinks) {
    World world(Clock::Mode::ByHand, {});
    QString opened;
    AddressGate::instance().opener = [&](const QUrl &url) { opened += url.toString() + ' '; };
    Stage stage;
    Touches touches(stage.root, 640);
    auto &page = *stage.root->addNew<HtmlPage>(QSizeF(400, 300), TextFormat{"PTSans", 20});
    page.x = 100;
    page.y = 100;
    // At half size the 400 by 300 page covers the stage from (100, 100) to (300, 250), so a drag
    // by 50 on the stage is 100 on the page.
    page.scaleX = page.scaleY = 0.5;
    const auto tap = [&](QPointF point) {
        touches.press(point);
        touches.release(point);
    };
    const auto drag = [&](double way) {
        touches.press({200, 175});
        touches.move({200, 175 + way});
        touches.release({200, 175 + way});
    };
    const QPointF firstLine(110, 108);

    page.setHtml(
        "<title>Terms</title><script>document.write('no')</script><p><a href='https://a.example/1'>First</a></p>" +
        QString("<p>text</p>").repeated(50) + "<p><a href='https://a.example/2'>Last</a></p>");
    const QImage top = page.picture({}, {400, 300});
    tap(firstLine);
    EXPECT_EQ(opened, "https://a.example/1 ");
    drag(-50);
    EXPECT_NE(page.picture({}, {400, 300}), top);
    // The first link has scrolled away from this point, and the drag that moved it must not have
    // opened anything either.
    tap(firstLine);
    EXPECT_EQ(opened, "https://a.example/1 ");
    // Far more than the text needs, so the page stands at its end and another drag changes
    // nothing.
    for (int i = 0; i < 50; ++i)
        drag(-60);
    const QImage bottom = page.picture({}, {400, 300});
    drag(-60);
    EXPECT_EQ(page.picture({}, {400, 300}), bottom);
    // Starts at y = 300, below the page's lower edge at 250.
    touches.press({200, 300});
    touches.move({200, 240});
    touches.release({200, 240});
    EXPECT_EQ(page.picture({}, {400, 300}), bottom) << "it doesn't follow a finger that comes from elsewhere";
    // The exact height of the last line depends on the font, so taps at 248, 242 and 236 search
    // for it. The link may open more than once, hence contains.
    for (double y = 248; y > 230; y -= 6)
        tap({105, y});
    EXPECT_TRUE(opened.contains("https://a.example/2")) << opened.toStdString();
    for (int i = 0; i < 60; ++i)
        drag(60);
    EXPECT_EQ(page.picture({}, {400, 300}), top);
    touches.press({200, 175});
    touches.wheel({200, 175}, {0, 99});
    // The wheel has moved the page while the finger was down. The finger's next move has to count
    // from there, or the page would jump back to where it was at the press.
    touches.move({200, 174});
    EXPECT_EQ(page.picture({}, {400, 300}), bottom) << "also while a finger is on it";
}
