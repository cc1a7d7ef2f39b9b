/*
 * Shows the starter messages a few at a time, as from a ring: the counter is the index of the
 * first one shown, and each step moves it on by as many as are displayed.
 */
#include "logic/proxy/UserConfig.h"

void UserConfig::ingest(const JsonReader &json) {
    if (json.isSent("starterMessages")) {
        const auto messages = json.objects("starterMessages");
        _starterMessages = std::vector<PresetMessage>(messages.begin(), messages.end());
    }
    if (json.isSent("newPlaylistIds"))
        newPlaylistsIds = json.texts("newPlaylistIds");
    // A shorter list may have come, and the rotation in getStarterMessages needs a start within
    // it.
    if (_starterCounter >= _starterMessages.size())
        _starterCounter = 0;
}

std::vector<PresetMessage> UserConfig::getStarterMessages() const {
    std::vector<PresetMessage> messages = _starterMessages;
    // With five messages and the counter at 3, the order becomes 3, 4, 0, 1, 2, of which the first
    // three stay.
    std::ranges::rotate(messages, messages.begin() + qsizetype(_starterCounter));
    messages.erase(messages.begin() + std::min<qsizetype>(MAX_STARTER_MESSAGES_DISPLAYED, messages.size()),
                   messages.end());
    return messages;
}

void UserConfig::updateStarterCounter() {
    if (!_starterMessages.empty())
        _starterCounter = (_starterCounter + MAX_STARTER_MESSAGES_DISPLAYED) % _starterMessages.size();
}
