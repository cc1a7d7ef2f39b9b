/*
 * Checks the dialogs through which Sheets puts a service's question to the person at the screen.
 * Each test asks, finds the open window, presses its buttons as a user would and looks at the
 * answer handed to the callback. The clock stands still until a test moves it, so late answers and
 * pictures come exactly when wanted.
 */
#include "Sheets.h"
#include "support/HttpServer.h"
#include "support/openSheet.h"
#include "support/pictureFile.h"

#include <gtest/gtest.h>
#include <QAbstractButton>
#include <QApplication>
#include <QCheckBox>
#include <QDialog>
#include <QLabel>
#include <QTemporaryDir>

namespace {

class SheetsTest : public testing::Test {
protected:
    // Asks with two people to pick, ticks the second, and presses the button. Nothing when no answer came.
    std::optional<SheetAnswer> answerTo(const QString &button) {
        std::optional<SheetAnswer> given;
        Sheets::instance().ask(
            {.service = "Facebook", .text = "Go on?", .choices = {"Later", "Now"}, .people = {"A", "B"}},
            [&](const SheetAnswer &answer) { given = answer; });
        QWidget *window = openSheet();
        // Index 1 is "B", the second of the two people.
        window->findChildren<QCheckBox *>().at(1)->click();
        const auto buttons = window->findChildren<QAbstractButton *>();
        (*std::ranges::find(buttons, button, &QAbstractButton::text))->click();
        // With a clock moved by hand, whatever the click has put off is delivered only as time
        // goes on.
        _world.clock.advance(1);
        return given;
    }

    // Declared before the world, which is given its path, and so removed only after the world has
    // gone.
    QTemporaryDir _folder;
    World _world{Clock::Mode::ByHand, _folder.path()};
};

} // namespace

TEST_F(SheetsTest, tellWhatWasChosen) {
    const auto answer = answerTo("Now");
    ASSERT_TRUE(answer);
    EXPECT_EQ(answer->ending, SheetAnswer::Chosen);
    EXPECT_EQ(answer->choice, 1);
    // People are told by their index in the question, not by name: 1 is "B".
    EXPECT_EQ(answer->people, std::vector{1});
}

TEST_F(SheetsTest, areThereBeforeTheirPicture) {
    HttpServer server;
    QImage picture(30, 20, QImage::Format_RGB32);
    picture.fill(Qt::red);
    // The picture takes 1000 ms, so the sheet must open without it and add it later.
    server.on("/poster.png", HttpServer::Answer(pictureFile(picture)).late(1000));
    Sheets::instance().ask({.service = "Facebook",
                            .text = "On your wall",
                            .choices = {"Post"},
                            .pictureUrl = server.url("/poster.png").toString()},
                           [](const SheetAnswer &) {});
    QWidget *const window = openSheet();
    ASSERT_TRUE(window);
    const auto isShown = [window] {
        return std::ranges::any_of(window->findChildren<QLabel *>(),
                                   [](const QLabel *label) { return !label->pixmap().isNull(); });
    };
    EXPECT_FALSE(isShown());
    _world.clock.advance(2000);
    EXPECT_TRUE(isShown());
    window->close();
}

TEST_F(SheetsTest, endWithTheWindowOfTheGame) {
    auto game = std::make_unique<QWidget>();
    game->show();
    game->activateWindow();
    QApplication::processEvents();
    // The sheet attaches itself to the active window. Without one, the rest of the test would
    // prove nothing.
    ASSERT_EQ(QApplication::activeWindow(), game.get());
    Sheets::instance().ask({.service = "Facebook", .text = "Go on?", .choices = {"Now"}}, {});
    EXPECT_TRUE(game->findChild<QDialog *>());
    // Qt deletes children with their parent, so the sheet goes too, here with an empty callback.
    game.reset();
    EXPECT_FALSE(openSheet());
}

TEST_F(SheetsTest, canBeCancelledAndFailAndStaySilent) {
    EXPECT_EQ(answerTo("Cancel")->ending, SheetAnswer::Cancelled);
    // This button and "Never answer" are added by the sheet itself, beside the choices in the
    // question.
    EXPECT_EQ(answerTo("Let it fail")->ending, SheetAnswer::Failed);
    EXPECT_FALSE(answerTo("Never answer"));
}
