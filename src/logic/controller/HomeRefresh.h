#pragma once
#include "logic/controller/AbstractController.h"
#include "platform/data/JsonReader.h"
#include "platform/events/Signal.h"

// When the home list refreshes: all reasons for it are here, each with its time.
class HomeRefresh final : public AbstractController {
public:
    explicit HomeRefresh(Game &game);

    // A reason counts when the last refresh is more than this many milliseconds ago, or when no data have come yet.
    struct Reason {
        double rest;
    };
    static constexpr double ALWAYS = -1;
    static constexpr Reason START{ALWAYS};            // of the game, with a player who is known
    static constexpr Reason ACTIVATION{5000};         // of the game, with the home list open
    static constexpr Reason PULL{5000};               // of the list, by the player
    static constexpr Reason STEP_BACK{60'000};        // from a screen that lay above the list
    static constexpr Reason RETURN{ALWAYS};           // to the list, from anywhere else
    static constexpr Reason BONUS{ALWAYS};            // that the server has announced
    static constexpr Reason CONNECTION{ALWAYS};       // with the social network, which brings coins
    static constexpr Reason END_OF_WEEK{ALWAYS};      // whose result comes with the new data
    static constexpr Reason EARNED_COINS{ALWAYS};     // perhaps, on the offer wall
    static constexpr Reason REFUSED_PURCHASE{ALWAYS}; // the server has counted otherwise
    static constexpr Reason CHANGE{ALWAYS};           // that what was asked for before does not know of

    // Brings the player's data up to date, and the list with it. When that is too soon, the list is drawn again as it
    // is. The result of a quiz that is on its way to the server goes first.
    void getUserData(Reason reason);
    // The same before the player's eyes, who may be waiting for the result of the week.
    void showRefresh(Reason reason);
    // Both also ask the server whether it still takes this version of the game. Until the first data have come, the
    // player can do nothing but wait for them.
    void onStart();
    void onActivation();

    // A refresh. What has had no answer goes out again as it begins, and its data count once that has ended.
    Signal<> begun;
    Signal<bool> ended; // with new data or without
    // Data are on their way, or will be asked for once the server has the last result.
    bool isAwaited() const;
    // Since the start of the program or the log-in.
    bool hasData() const { return _hasData; }
    void onData() { _hasData = true; }

    // The coins and power-ups in the answer to a change, which went out when so many were counted. If others have
    // crossed it, or a result is still to come, they may be old: then it says false, and the data are asked for once
    // all have ended.
    bool takeFigures(const JsonReader &answer, int changes);

    // After a failure that the player has read, the next refresh fails in silence: the list can be used as it is.
    void beginRetry() { _isRetrying = true; }

    bool shouldRefreshData() const { return isDue(STEP_BACK); }
    void refreshGetUserDataIfNeeded();

private:
    bool isDue(Reason reason) const;
    void checkVersion(Callback onRight);
    void request();
    void take(const JsonReader &answer);
    void onNoAnswer();
    void endLoading();
    void showOldData();

    bool _hasData = false, _isUnderWay = false, _isOutOfDate = false, _isRetrying = false;
    std::optional<double> _lastRequest; // by the clock
    int _requests = 0, _taken = 0;      // the number of the last one, and of the last whose data were taken
    Callback _endLoading;
};
