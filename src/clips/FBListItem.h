#pragma once
#include "platform/clips/Clip.h"

// A row of a list of friends: a friend, or the letter or title above some of them.
class FBListItem final : public Clip {
public:
    static constexpr double FRIEND_STATE_HEIGHT = 100, LETTER_STATE_HEIGHT = 41;

    // Stays on the frame of a title until its list sends it to that of a friend.
    void convertToFriendState() { convert(true); }
    void convertToLetterState();

private:
    void convert(bool toFriend);
};
