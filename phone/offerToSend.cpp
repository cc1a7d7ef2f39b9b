/*
 * Asks with the sheet, notes its text only after a choice, and returns to the game after any
 * answer.
 */
#include "offerToSend.h"

#include "backToGame.h"
#include "noteSent.h"

void offerToSend(const Sheet &sheet) {
    Sheets::instance().ask(sheet, [sheet](const SheetAnswer &answer) {
        if (answer.ending == SheetAnswer::Chosen)
            noteSent(sheet.service, sheet.picture.isNull() ? sheet.text : sheet.text + " [picture]");
        backToGame();
    });
}
