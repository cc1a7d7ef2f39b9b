#pragma once
#include "platform/data/JsonReader.h"

#include <functional>

// A kind of page that may come between two quizzes. The display knows the page by the id, and the game server says how
// often each kind comes.
struct Interstitial {
    static constexpr auto AD = "ad";
    static constexpr auto SPONSOR = "playlist"; // comes with a quiz, not by the schedule

    // Asked with what the player has seen, see `InterstitialManager`, when the page could come.
    using Condition = std::function<bool(const JsonReader &history, const QString &id)>;

    QString id;
    Condition condition = {};

    int period = -1;  // turns between two showings; negative for never
    int priority = 0; // the highest is tried first
    int lastDisplay = -1;
    JsonReader params = {}; // of the game server, for the page

    bool isTip() const { return id.contains("tip"); }
    bool isDue(int turn) const { return period >= 0 && (lastDisplay < 0 || qint64(lastDisplay) + period <= turn); }

    // The place of the advertisement that comes with a tip; empty when it has none of its own.
    QString getZoneId() const;
};
