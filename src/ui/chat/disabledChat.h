#pragma once
#include <memory>

class Clip;
class PvPStatus;

// Fills the bar that stands where the player can't write: a `ChatDisabled` or `ChatDisabledBottomBar`.

// After complaints of others. The `whyButton` should tell more.
void showChatIsClosed(Clip &bar);
// So many more games together, and the chat opens. The `moreInfoButton` tells more.
void showGamesUntilChat(Clip &bar, const std::shared_ptr<const PvPStatus> &challenge);
