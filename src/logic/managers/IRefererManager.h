#pragma once
#include <QString>

// Keeps the link with which the game was last opened until the game server is told of it.
class IRefererManager {
public:
    virtual ~IRefererManager() = default;

    virtual bool hasRefererLink() const { return false; }
    // Hands it out once; empty when there is none.
    virtual QString getRefererLink() { return {}; }
};
