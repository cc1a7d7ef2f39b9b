#pragma once
#include "lumosdk/services/chat/LumoChat.h"

// A part of a conversation, as the copy on the device has it.
struct SavedPage {
    LumoChat::Messages messages = {}; // the newest first
    bool isComplete = false;          // whether nothing is missing, so the platform needn't be asked
};

// The message and those before it. Nothing where the app keeps no copy.
SavedPage savedPage(const LumoMessage *start);
void removeSavedMessages(const LumoChat &chat);
