#pragma once
#include "logic/records/Friend.h"
#include "logic/records/Lists.h"

#include <map>

// The lines of a list of friends: a friend, or a title above some of them.
struct FriendEntry {
    QString title;
    std::shared_ptr<Friend> person; // or none
};
using FriendEntries = std::vector<FriendEntry>;

// Friends under the first letters of their names.
struct FriendAlphabet {
    static inline const QString LETTERS = "ABCDEFGHIJKLMNOPQRSTUVWXYZ#"; // the last one for all other names

    // The friends come in the order of their names. Who stands out of it goes to the last letter.
    explicit FriendAlphabet(const FriendList &friends);

    FriendEntries entries;
    std::map<QChar, int> sections; // where each letter begins; one without friends leads to the next that has some
};

// Friends who play already, by whose turn it is; who played last comes first.
FriendEntries playingFriends(const FriendList &friends);

// How long ago that was, in seconds.
QString timeSincePlayed(qint64 seconds);
