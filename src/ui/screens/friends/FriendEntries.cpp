/*
 * Turns friends into the lines of a list, either by first letter or by whose turn it is. A line
 * without a person is a title, and the index of letters counts titles as lines too. The time since
 * a game is put into words here as well.
 */
#include "ui/screens/friends/FriendEntries.h"

#include "logic/texts/TranslationManager.h"
#include "platform/data/replaceFirst.h"
#include "ui/timeAgo.h"

#include <algorithm>

FriendAlphabet::FriendAlphabet(const FriendList &friends) {
    const int last = int(LETTERS.size()) - 1;
    int letter = -1;
    for (const auto &person : *friends) {
        const QString name = person->firstName.toUpper();
        const int former = letter;
        while (letter < last && (letter < 0 || !name.startsWith(LETTERS[letter])))
            sections[LETTERS[++letter]] = int(entries.size());
        if (letter != former)
            entries.push_back({LETTERS[letter], nullptr});
        entries.push_back({{}, person});
    }
    if (!entries.empty())
        for (int rest = letter + 1; rest <= last; ++rest)
            sections[LETTERS[rest]] = sections[LETTERS[letter]];
}

FriendEntries playingFriends(const FriendList &friends) {
    struct Section {
        const char *title;
        std::vector<std::shared_ptr<Friend>> people = {};
    } sections[]{{"CHALLENGE_NOW"}, {"YOUR_TURN_LABEL"}, {"THEIR_TURN_LABEL"}};
    FriendEntries entries;
    for (const auto &person : *friends)
        if (person->lastConnection > 0)
            sections[!person->isPlayingAgainstUser ? 0 : person->isWaitingForHisTurn ? 2 : 1].people.push_back(person);
    for (Section &section : sections) {
        if (section.people.empty())
            continue;
        std::ranges::stable_sort(section.people, std::greater(), &Friend::lastConnection);
        entries.push_back({TranslationManager::getText(section.title), nullptr});
        for (const auto &person : section.people)
            entries.push_back({{}, person});
    }
    // Players of whom nobody knows when they were here stand under the first title.
    auto place = entries.begin() + (entries.empty() ? 0 : 1);
    // `insert` may move the entries in memory, so its result is the valid place from then on. The
    // 1 added keeps these friends in their order.
    for (const auto &person : *friends)
        if (person->isPlaying && person->lastConnection <= 0)
            place = entries.insert(place, {{}, person}) + 1;
    return entries;
}

QString timeSincePlayed(qint64 seconds) {
    constexpr qint64 WEEK = 7 * 24 * 3600;
    if (seconds >= 2 * WEEK)
        return replaceFirst(TranslationManager::getText("OVER_NB_DAYS_AGO"), "{nb}", "2"); // weeks
    return timeAgo(seconds, "_AGO");
}
