#pragma once
#include "Sheets.h"

#include <gtest/gtest.h>

// Keeps what the phone asks, until the test answers: `HeldSheets::of(world)`.
class HeldSheets final : public Sheets {
public:
    static HeldSheets &of(World &world) { return world.add<Sheets, HeldSheets>(); }

    void ask(const Sheet &sheet, Answer answer) override { asked.push_back({sheet, std::move(answer)}); }

    void choose(const QString &choice, std::vector<int> people = {}) {
        ASSERT_FALSE(asked.empty());
        const int index = int(asked.front().sheet.choices.indexOf(choice));
        ASSERT_GE(index, 0) << qPrintable(choice);
        answer({.choice = index, .people = std::move(people)});
    }
    void cancel() { answer({.ending = SheetAnswer::Cancelled}); }
    void fail() { answer({.ending = SheetAnswer::Failed}); }

    struct Asked {
        Sheet sheet;
        Answer answer;
    };
    std::vector<Asked> asked; // the oldest first

private:
    void answer(const SheetAnswer &given) {
        ASSERT_FALSE(asked.empty());
        const Answer answer = std::move(asked.front().answer);
        asked.erase(asked.begin()); // first, since the next may be asked at once
        answer(given);
    }
};
