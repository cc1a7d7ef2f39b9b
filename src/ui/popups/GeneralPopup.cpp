/*
 * Shows a message with one button or two. Both public constructors start with the private one,
 * which places the frame and writes title and text. They then choose the look of the panel, centre
 * the text and connect each button to its callback through close().
 */
#include "ui/popups/GeneralPopup.h"

#include "logic/texts/TranslationManager.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

GeneralPopup::GeneralPopup(const QString &title, const QString &text, const Callback &dropped)
    : BottomSheet({}, "PopUpContainer") {
    constexpr double HEIGHT = 490;
    const double scale = UIUtils::scaleRatio();
    _frame->scaleX = _frame->scaleY = scale;
    // Puts the lower edge of the scaled sheet on that of the stage: with a stage of 1136 and a
    // scale of 2, y is 1136 - 980 = 156.
    _frame->y = UIUtils::stageHeight() - HEIGHT * scale;
    write(*_panel, "title", title);
    write(*_panel, "text", text);
    onDropped = dropped;
}

GeneralPopup::GeneralPopup(const OneButtonPopup &popup)
    : GeneralPopup(popup.title, popup.text, popup.onDropped) {
    placeText();
    if (popup.isError)
        _panel->gotoAndStop("error");
    setButton("button", "textfield", popup.buttonText, "OK_BTN", popup.onButton);
}

GeneralPopup::GeneralPopup(const TwoButtonPopup &popup)
    : GeneralPopup(popup.title, popup.text, popup.onDropped) {
    _panel->gotoAndStop("twoButton");
    // Runs before placeText() measures the text, so that changes made here count.
    if (Text *const text = _panel->child<Text>("text"); text && popup.prepareText)
        popup.prepareText(*text);
    placeText();
    setButton("yesButton", "text", popup.yesText, "YES_BTN", popup.onYes);
    setButton("noButton", "text", popup.noText, "NO_BTN", popup.onNo);
}

// Between the title and the buttons, and closer to the title.
void GeneralPopup::placeText() {
    Text &text = *_panel->child<Text>("text");
    // A third of the free height goes above: a field of 200 with 80 of text moves down by 40.
    text.y += std::round((text.height() - text.textHeight()) / 3);
}

void GeneralPopup::setButton(const QByteArray &button, const QByteArray &label, const QString &text,
                             const QString &usualKey, const Callback &callback) {
    // An empty label stands for the usual one.
    write(*_panel, button + '.' + label, text.isEmpty() ? TranslationManager::getText(usualKey) : text);
    onTap(*_panel, button, [this, callback] { close(callback); });
}
