#pragma once
#include <QString>

// What players can like: in the game, and with its page in the social network.
class ILikeableObject {
public:
    virtual ~ILikeableObject() = default;

    virtual QString getOpenGraphUrl() const = 0;
    // The id under which the game server counts the likes.
    virtual QString getBackEndLikeId() const = 0;
};
