#pragma once
#include "logic/interstitials/Interstitial.h"

#include <optional>

// Chooses what comes between two quizzes. It counts the turns, and keeps on the device what was shown when: the history
// holds the `count`, some facts of the player, and under the id of each page its `lastDisplay` (the turn) and its
// `lastTimestamp` (in seconds since 1970, for pages that tell).
class InterstitialManager {
public:
    static constexpr auto FILE_URI = "interstitials.file";

    static InterstitialManager &instance();
    explicit InterstitialManager(std::vector<Interstitial> definitions);

    // The game server has tuned how often each page comes; VIPs and the premium edition have periods of their own.
    void updateInterstitialsFromBackend(const std::vector<JsonReader> &entries, bool isVipOrPremium);
    std::optional<std::vector<JsonReader>> backEndInterstitials; // none before the first time

    // A turn is over: the page that comes now, or none.
    std::optional<Interstitial> getInterstitialToDisplay();
    // An advertisement, due or not.
    std::optional<Interstitial> getForcedAdInterstitial();
    // Whether these could come after the next turn, for what has to be loaded before.
    bool isPossibleForNextInterstitial(const QString &id) const;
    std::optional<Interstitial> isTipPossibleForNextIntersitital() const;

    JsonReader getHistory() const { return _history; }
    void onDisplayed(const QString &id);
    void onShuffle() { remember("didShuffle", true); }     // the playlists to pick from, for a power-up
    void onRemoveTwo() { remember("didRemoveTwo", true); } // answers, likewise
    void onRateApp() { remember("didRateApp", true); }
    void onAskRateApp() { remember("askedRateAppCount", getHistory().int32("askedRateAppCount") + 1); }
    void onSendSMS() { remember("sentSMS", 1); }
    void onFollowUs(const QString &twitterLogin);
    // Of the next playlist to advertise.
    int getAdvertisedPlaylistIndex() const { return getHistory().int32("advertisedPlaylistIndex"); }
    void setAdvertisedPlaylistIndex(int index) { remember("advertisedPlaylistIndex", index); }

private:
    friend class World;
    InterstitialManager();

    int turn() const { return getHistory().int32("count"); }
    void schedule(Interstitial definition, const JsonReader &entry, bool isVipOrPremium);
    Interstitial show(Interstitial &chosen);
    // In the entry of a page, or in the history itself.
    void note(const QString &id, const QString &key, const QJsonValue &value);
    void remember(const QString &key, const QJsonValue &value);
    void save() const;

    const std::vector<Interstitial> _definitions;
    std::vector<Interstitial> _schedule; // in the order in which they are tried
    QJsonObject _history;
};
