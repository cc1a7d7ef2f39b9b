/*
 * Runs showFailure over one table of failures and compares what the player would meet with one
 * line for each code. The screens here record each title and press the first button at once, so
 * the callback of a row adds its own note to the same list, after the title.
 */
#include "logic/Failure.h"

#include "platform/World.h"
#include "support/RecordedScreens.h"

#include <gtest/gtest.h>

namespace {

// Taps the first button of each pop-up.
struct Screens final : RecordedScreens {
    void showOneButtonPopup(const OneButtonPopup &popup) override {
        shown << popup.title;
        if (popup.onButton)
            popup.onButton();
    }
    void showTwoButtonPopup(const TwoButtonPopup &popup) override {
        // The question mark tells the two kinds of pop-up apart: USER_NOT_FOUND gives "Yes?, sign
        // up", but INVALID_INPUT gives "OK, form".
        shown << popup.title + '?';
        popup.onYes();
    }
};

} // namespace

TEST(Failure, isToldAsItsTableSays) {
    const World world(Clock::Mode::ByHand, {});
    Screens screens;
    const auto note = [&](const QString &line) { return [&screens, line] { screens.shown << line; }; };
    // Rows without texts show no pop-up, so ALREADY_LINKED stays silent and CANCELLED_BY_USER only
    // runs its callback. The row without codes answers the empty code.
    const std::vector<Failure> table = {
        {{"INVALID_EMAIL", "INVALID_INPUT"}, "OK_BTN", "YES_BTN", note("form")},
        {{"USER_NOT_FOUND"}, "YES_BTN", "NO_BTN", note("sign up"), Callback()},
        {{"ALREADY_LINKED"}},
        {{"CANCELLED_BY_USER"}, {}, {}, note("refused")},
        {{}, "NO_BTN", "NO_BTN"},
    };
    const std::pair<QString, QString> cases[] = {{"INVALID_INPUT", "OK, form"},
                                                 {"USER_NOT_FOUND", "Yes?, sign up"},
                                                 {"ALREADY_LINKED", ""},
                                                 {"CANCELLED_BY_USER", "refused"},
                                                 {"", "No"}};
    for (const auto &[code, happens] : cases) {
        showFailure(screens, code, table);
        // The exchange also empties the list, so each case starts with nothing shown.
        EXPECT_EQ(std::exchange(screens.shown, {}).join(", "), happens) << qPrintable(code);
    }
}
