#pragma once
#include "logic/records/PresetMessage.h"

// What the game server offers the player anew from time to time.
class UserConfig {
public:
    static constexpr int MAX_STARTER_MESSAGES_DISPLAYED = 3;

    // Takes in an answer; what it leaves out stays as it was.
    void ingest(const JsonReader &json);

    // Of newly released playlists.
    QStringList newPlaylistsIds;

    // Some of the messages to begin a conversation with, and the step to the next ones.
    std::vector<PresetMessage> getStarterMessages() const;
    void updateStarterCounter();

private:
    std::vector<PresetMessage> _starterMessages;
    size_t _starterCounter = 0;
};
