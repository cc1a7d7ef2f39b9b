/*
 * Picks the key of a text from a fixed table by the way of meeting and by who began it.
 */
#include "logic/chat/meetingTextKey.h"

#include <map>

QString meetingTextKey(const QString &meetingType, bool byPlayer) {
    struct Keys {
        const char *byPlayer, *byOpponent;
    };
    // Where the side does not matter, both columns hold the same key. "profile" gives
    // MEETING_PROFILE_BY_ME_TYPE for the player and MEETING_PROFILE_BY_HIM_TYPE for the opponent.
    static const std::map<QString, Keys> KEYS{
        {"email", {"MEETING_CHAT_EMAIL_TYPE", "MEETING_CHAT_EMAIL_TYPE"}},
        {"fb", {"MEETING_CHAT_FACEBOOK_TYPE", "MEETING_CHAT_FACEBOOK_TYPE"}},
        {"login", {"MEETING_CHAT_USERNAME_TYPE", "MEETING_CHAT_USERNAME_TYPE"}},
        {"random", {"MEETING_CHAT_RANDOM_TYPE", "MEETING_CHAT_RANDOM_TYPE"}},
        {"bestMatch", {"MEETING_CHAT_MATCH_BY_ME_TYPE", "MEETING_CHAT_MATCH_BY_HIM_TYPE"}},
        {"profile", {"MEETING_PROFILE_BY_ME_TYPE", "MEETING_PROFILE_BY_HIM_TYPE"}},
    };
    const auto keys = KEYS.find(meetingType);
    // An unknown or empty type gets the general text.
    if (keys == KEYS.end())
        return "MEETING_CHAT_INFO";
    return byPlayer ? keys->second.byPlayer : keys->second.byOpponent;
}
