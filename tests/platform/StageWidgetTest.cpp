/*
 * Puts a stage of 100 x 200 into a widget, then checks pixels, clicks and the cursor signal from
 * outside. The first test dispatches the draw frame itself before it grabs a picture, then sends
 * mouse events in widget coordinates and expects clicks in stage coordinates. The second moves the
 * caret and watches a line edit that is connected to the widget.
 */
#include "platform/display/StageWidget.h"
#include "platform/display/rectangle.h"
#include "platform/display/Shape.h"
#include "platform/input/EntryField.h"
#include "platform/World.h"

#include <gtest/gtest.h>
#include <QCoreApplication>

// A square window on a high stage has black bars at both sides.
TEST(StageWidget, showsTheStageAsLargeAsItFitsAndTakesTouchesThere) {
    World world(Clock::Mode::ByHand, {});
    Stage stage({100, 200});
    const auto button = stage.root->addNew<Node>();
    button->addNew<Shape>()->draw(rectangle({0, 0, 50, 50}), Qt::red);

    StageWidget widget(stage);
    widget.resize(400, 400);
    world.frames.draw.dispatch();
    // The scale is 400 / 200 = 2, so the stage covers x from 100 to 300 and the red square x from
    // 100 to 200.
    const QImage shown = widget.grab().toImage();
    EXPECT_EQ(shown.pixelColor(50, 50), QColor(Qt::black));
    EXPECT_EQ(shown.pixelColor(101, 1), QColor(Qt::red));
    EXPECT_EQ(shown.pixelColor(198, 98), QColor(Qt::red));
    EXPECT_NE(shown.pixelColor(201, 98), QColor(Qt::red));

    QList<QPointF> clicks;
    button->on(Event::CLICK, [&](const Event &touch) { clicks << touch.stagePosition; });
    const auto send = [&](QEvent::Type type, QPointF point, Qt::MouseButtons held) {
        QMouseEvent event(type, point, widget.mapToGlobal(point), Qt::LeftButton, held, {});
        QCoreApplication::sendEvent(&widget, &event);
    };
    // (190, 90) becomes ((190 - 100) / 2, 90 / 2) = (45, 45); (90, 90) lies in the left bar and
    // must give no click.
    for (const QPointF point : {QPointF(190, 90), QPointF(90, 90)}) {
        send(QEvent::MouseButtonPress, point, Qt::LeftButton);
        send(QEvent::MouseButtonRelease, point, {});
    }
    EXPECT_EQ(clicks, QList<QPointF>{QPointF(45, 45)});
}

TEST(StageWidget, tellsThePhoneWhereTypingGoesOn) {
    World world(Clock::Mode::ByHand, {});
    Stage stage({100, 200});
    const auto field = stage.root->addNew<EntryField>();
    field->setText("maya");
    const StageWidget widget(stage);
    // By its name, as a phone does.
    QLineEdit phone;
    QObject::connect(&widget, SIGNAL(cursorPositionChanged()), &phone, SLOT(selectAll()));
    field->takeFocus();
    for (const int caret : {1, 3}) {
        // New text clears the selection, so each turn needs a signal of its own to select it
        // again.
        phone.setText("told?");
        field->select(caret, caret);
        EXPECT_TRUE(phone.hasSelectedText()) << caret;
    }
}
