/*
 * Shows one centred notice on a curtain and reports the kind of screen it was given.
 */
#include "ui/screens/ComingSoonScreen.h"

#include "logic/texts/TranslationManager.h"
#include "ui/MobileUIUtils.h"
#include "ui/widgets/textField.h"
#include "util/UIUtils.h"

ComingSoonScreen::ComingSoonScreen(Kind kind)
    : _kind(kind) {
    const double width = UIUtils::stageWidth(), height = UIUtils::stageHeight();
    MobileUIUtils::addCurtainBackground(*this);
    _notice = textField(
        {.font = "Manrope", .size = 32 * UIUtils::scaleRatio(), .color = Qt::white, .alignment = Qt::AlignHCenter},
        {width * 0.1, height / 3, width * 0.8, height / 3}, {});
    _notice->setWordWrap(true);
    add(_notice);
}

// The constructor leaves the field empty. The texts come here, at each arrival, so a language
// chosen meanwhile shows when the player returns.
void ComingSoonScreen::refresh() {
    _notice->setText(TranslationManager::getText("COMING_SOON_TITLE") + '\n' +
                     TranslationManager::getText("COMING_SOON_DESC"));
}
