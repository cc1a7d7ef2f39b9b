#pragma once
#include <QString>

// What the client of the game server asks of the game, and how it bothers the player.
class IServerCallHost {
public:
    virtual ~IServerCallHost() = default;

    // Empty while nobody is signed in.
    virtual QString getUserId() const = 0;
    virtual QString getServerToken() const = 0;

    // Another one after each change of the screen. Who has left the one that waits for an answer hears of no failure.
    virtual int screenNumber() const = 0;
    virtual void showNoInternetConnectionPopup() = 0;
    virtual void showServerErrorPopup() = 0;
};
