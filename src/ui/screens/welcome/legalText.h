#pragma once
#include "platform/text/Text.h"

// Asks the player to agree to the rules, with links that open them once `mayOpen` says yes.
void showLegalText(Text &field, std::function<bool()> mayOpen);
