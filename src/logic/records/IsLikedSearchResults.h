#pragma once
#include "logic/records/ILikeableObject.h"
#include "platform/data/JsonReader.h"

// Who of some players likes what of some films, as the game server answers it.
class IsLikedSearchResults {
public:
    explicit IsLikedSearchResults(JsonReader usersByLikeId = {})
        : _usersByLikeId(std::move(usersByLikeId)) {}

    bool isLiked(const ILikeableObject &object, const QString &userId) const {
        return _usersByLikeId.texts(object.getBackEndLikeId()).contains(userId);
    }

private:
    JsonReader _usersByLikeId;
};
