/*
 * Shows a card in the middle of the stage with the reason handed in, and calls onClose when its
 * button is tapped.
 */
#include "ui/screens/trailer/YoutubeNoResultBackground.h"

#include "clips/Clips.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/MobileUIUtils.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

YoutubeNoResultBackground::YoutubeNoResultBackground(const QString &reason, const std::function<void()> &onClose) {
    MobileUIUtils::addCurtainBackground(*this);
    const auto card = Clips::make("YouTubeNoResult");
    card->x = UIUtils::stageWidth() / 2.;
    card->y = UIUtils::stageHeight() / 2.;
    card->scaleX = card->scaleY = UIUtils::scaleRatio();
    add(card);
    fill(*card, {{"sorry", "YOUTUBE_NOT_FOUND_LABEL_2"}, {"okButton.textfield", "OK_BTN"}});
    write(*card, "message", reason);
    Text &message = *card->child<Text>("message");
    // Centres the text by its real height, so it must be written first: 40 high in a field of 100,
    // it moves down by 30.
    message.y += (message.height() - message.textHeight()) / 2;
    onTap(*card, "okButton", onClose);
}
