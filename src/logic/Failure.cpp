/*
 * Finds the row for a failure and turns it into a popup with one or two buttons, or into a direct
 * call of `next` when it has no title.
 */
#include "logic/Failure.h"

#include "logic/Logger.h"
#include "logic/screens/ICurrentScreen.h"
#include "logic/texts/TranslationManager.h"

void showFailure(ICurrentScreen &screen, const QString &code, const std::vector<Failure> &table) {
    // The first match wins, so a row without codes hides the rows after it and belongs at the end.
    const auto row = std::find_if(table.begin(), table.end(), [&](const Failure &failure) {
        return failure.codes.isEmpty() || failure.codes.contains(code);
    });
    if (row == table.end())
        return Logger::warn("Nothing is known about this failure", code);
    if (row->title.isEmpty()) {
        if (row->next)
            row->next();
        return;
    }
    const QString title = TranslationManager::getText(row->title), body = TranslationManager::getText(row->body);
    // An `onNo` that holds an empty callback still makes it a question.
    if (row->onNo)
        screen.showTwoButtonPopup({title, body, row->next, *row->onNo});
    else
        screen.showOneButtonPopup({.title = title, .text = body, .onButton = row->next, .isError = true});
}
