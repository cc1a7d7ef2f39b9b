#pragma once
class ChatStatus;
class Clip;

// Fills the bar that stands where the player can't write: a `ChatDisabled` or `ChatDisabledBottomBar`.

// After complaints of others. The `whyButton` should tell more.
void showChatIsClosed(Clip &bar);
// So many more games together, and the chat opens. The `moreInfoButton` should tell more.
void showGamesUntilChat(Clip &bar, const ChatStatus &status);
