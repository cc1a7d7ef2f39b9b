/*
 * Puts a question on a bottom sheet, with a tick box and two buttons, and hands the state of the
 * box to `onYes`. The constructor sets up everything. After it only `_isTicked` changes, and the
 * yes reads it at the time of the answer, not when the sheet is built.
 */
#include "ui/popups/TickBoxQuestion.h"

#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"

TickBoxQuestion::TickBoxQuestion(const Texts &texts, std::function<void(bool isTicked)> onYes,
                                 std::function<void()> onNo, const QByteArray &yesButton)
    : BottomSheet({}, "ChatReportUserAnimation")
    , _tick(*_panel->child<Clip>("reportCheckmark")) {
    constexpr double ROOM_AFTER_LABEL = 10;
    write(*_panel, "title", texts.title);
    write(*_panel, "description", texts.description);
    write(_tick, "textfield", texts.tick);
    fill(*_panel, {{yesButton + ".text", "YES_BTN"}, {"noButton.text", "NO_BTN"}});
    // The panel holds both forms of the yes, and just the one named by `yesButton` stays in sight.
    // Any other name would hide both.
    for (const char *const button : {"yesButton", "deleteButton"})
        _panel->child(button)->visible = button == yesButton;

    Text &label = *_tick.child<Text>("textfield");
    // The label is fitted to its text before the clip is measured for centring: on a canvas 600
    // wide, a clip of 400 starts at 100.
    label.setWidth(label.textWidth() + ROOM_AFTER_LABEL);
    _tick.x = (_panel->canvas().width() - _tick.width()) / 2;

    // A sheet that is dropped without an answer gets the same callback as the no button.
    onDropped = onNo;
    onTap(*_panel, {{"reportCheckmark",
                     [this] {
                         _isTicked = !_isTicked;
                         _tick.gotoAndStop(_isTicked ? "checked" : "unchecked");
                     }},
                    {yesButton, [this, onYes] { answer([this, onYes] { onYes(_isTicked); }); }},
                    {"noButton", [this, onNo] { answer(onNo); }}});
}
