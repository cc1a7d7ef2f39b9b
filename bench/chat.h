#pragma once

// Conversations of 20 and of 2,000 messages: how long the processor takes to open them, and what scrolling costs.
void measureChat();
