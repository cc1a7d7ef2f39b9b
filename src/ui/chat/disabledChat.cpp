/*
 * Fills one bar for two cases. Both functions first let `choose` show the parts of their case and
 * hide those of the other, so the same bar can pass from one to the other. Then they write the
 * texts; the closed bar also moves its button, and the locked one turns to a frame that shows the
 * progress.
 */
#include "ui/chat/disabledChat.h"

#include "logic/Game.h"
#include "logic/records/PvPStatus.h"
#include "logic/screens/IChatScreens.h"
#include "logic/texts/TranslationManager.h"
#include "platform/clips/Clip.h"
#include "platform/data/replaceFirst.h"
#include "platform/text/Text.h"
#include "ui/fill.h"
#include "ui/onTap.h"
#include "util/UIUtils.h"

namespace {

void choose(Node &bar, bool isClosed) {
    for (const char *part : {"chatDisabledTextfield", "whyButton"})
        bar.child(part)->visible = isClosed;
    for (const char *part : {"moreInfoButton", "enabledText", "underText", "bubbleIcon"})
        bar.child(part)->visible = !isClosed;
    bar.child("chatAgainIn")->visible = false;
}

// The number of games stands out by its colour.
void writeGames(Node &bar, const QByteArray &part, int games, QColor numberColor) {
    QString text = TranslationManager::getText("CHAT_ENABLED_IN_TIMER");
    text.remove("{color}").remove("{/color}");
    // Looked up after the colour tags are gone, as these would shift it. In "Play {nb} more" it is
    // 5, so the number 12 is coloured from 5 to 7.
    const int from = int(text.indexOf("{nb}"));
    const QString number = QString::number(games);
    write(bar, part, replaceFirst(text, "{nb}", number));
    Text &field = *bar.child<Text>(part);
    TextFormat format = field.format();
    format.color = numberColor;
    // A translation without `{nb}` keeps a single colour.
    if (from >= 0)
        field.setFormat(format, from, from + int(number.size()));
}

} // namespace

void showChatIsClosed(Clip &bar) {
    constexpr double GAP = 20;
    choose(bar, true);
    fill(bar, {{"chatDisabledTextfield", "CHAT_DISABLED_INFO"}, {"whyButton.textfield", "WHY_BTN"}});
    const Text &text = *bar.child<Text>("chatDisabledTextfield");
    // The field may be wider than its words, and the button should follow the words. At `x` 10
    // with a field of 300 and words of 200, it stands at 230.
    bar.child("whyButton")->x = text.x + std::min(text.width(), text.textWidth()) + GAP;
}

void showGamesUntilChat(Clip &bar, const std::shared_ptr<const PvPStatus> &challenge) {
    choose(bar, false);
    // The challenge must have a `chatStatus` here, as it is read without a check.
    const ChatStatus &status = *challenge->chatStatus;
    const int remaining = status.getNumberMatchBeforeUnlock(), required = status.getRequiredNumberMatchToUnlock();
    writeGames(bar, "enabledText", remaining, "#4C626D");
    writeGames(bar, "underText", remaining, Qt::white);
    // With 10 games required and 4 remaining, the frame is the one for 6 out of 10.
    bar.gotoAndStop(UIUtils::getTargetFrame(required - remaining, required));
    // The handler shares the challenge and keeps the numbers of this moment, so the pop-up says
    // the same as the bar.
    onTap(bar, "moreInfoButton", [challenge, remaining, required] {
        Game::instance().chatScreens.showInfoChatMessageEnabledInPopup(challenge->getOpponentName(), remaining,
                                                                       required);
    });
}
