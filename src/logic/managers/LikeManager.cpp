/*
 * Looks up which films are liked, and spreads a change of a like to the social network, the
 * tracker, the game server and the profile. A look-up is split in two: `isLiked` sends the
 * question, and `isLikedDataReady` gets the answer at once or when it comes. A change updates the
 * profile without waiting for any answer. `_underWay` holds, for each film with a running server
 * call, what the player wants by now.
 */
#include "logic/managers/LikeManager.h"

#include "logic/controller/ProfileController.h"
#include "logic/Game.h"
#include "logic/Logger.h"
#include "logic/managers/AnalyticsConstants.h"
#include "logic/records/Movie.h"

namespace {

QJsonObject openGraphLike(const ILikeableObject &object) {
    return {{"object", object.getOpenGraphUrl()}, {"fb:explicitly_shared", true}};
}

} // namespace

LikeManager::LikeManager(Game &game)
    : _game(game) {
    // Changes still waiting belong to the player who leaves. With the map empty, a late answer
    // finds nothing to send on.
    game.loggedOut.add([this] { _underWay.clear(); });
}

void LikeManager::isLiked(const std::vector<std::shared_ptr<const Movie>> &movies, const QString &userId) {
    // Cleared before the call, so that whoever asks from now on waits for the new answer instead
    // of getting the old one.
    _results.reset();
    _waiting = {};
    QStringList users{userId}, ids;
    // When the user is the player, the id is sent only once.
    if (const QString me = _game.getUserId(); me != userId)
        users << me;
    for (const auto &movie : movies)
        ids << movie->getBackEndLikeId();
    _game.serverCallManager.getLikedObjects(
        users, ids,
        [this, lookUp = ++_lookUps](const JsonReader &answer) {
            // Answers may overtake each other: after a second look-up the counter is 2, so the
            // answer to number 1 is dropped.
            if (lookUp != _lookUps)
                return;
            _results = IsLikedSearchResults(answer);
            // The place is emptied before the call, so a callback runs once and may itself
            // register the next one.
            if (const Callback waiting = std::exchange(_waiting, {}))
                waiting(*_results);
        },
        [] { Logger::warn("[LikeManager] call failed"); });
}

void LikeManager::isLikedDataReady(Callback callback) {
    if (_results)
        callback(*_results);
    else
        _waiting = std::move(callback);
}

void LikeManager::like(const std::shared_ptr<const Movie> &movie) {
    const QJsonObject tracked{{"SongId", movie->getBackEndLikeId()}};
    if (_game.facebookInterface->isLogIn()) {
        _game.trackerManager->logEvent(AnalyticsConstants::MOVIE_LIKED_ON_FACEBOOK_EVENT, tracked);
        _game.facebookInterface->likeOnFacebookAction(openGraphLike(*movie));
    }
    _game.trackerManager->logEvent(AnalyticsConstants::MOVIE_LIKED_ON_BACKEND_EVENT, tracked);
    tellServer(movie->getBackEndLikeId(), true);
    _game.profileController->updateUserWithLike(movie);
}

void LikeManager::unlike(const ILikeableObject &object) {
    const QJsonObject tracked{{"SongId", object.getBackEndLikeId()}};
    if (_game.facebookInterface->isLogIn()) {
        _game.trackerManager->logEvent(AnalyticsConstants::MOVIE_UNLIKED_ON_FACEBOOK_EVENT, tracked);
        // Nobody knows the id of the like, but a second one is refused with it.
        _game.facebookInterface->likeOnFacebookAction(openGraphLike(object))
            .onResult(_game.ofPlayer.guard([this, url = object.getOpenGraphUrl()](const Either<QJsonObject> &answer) {
                // The id comes from the new like, or from the refusal, where it is the part after
                // the first colon: "refused: 42" gives "42". Without a colon it is empty, and the
                // like there stays.
                const QString id = answer.isRight() ? answer.getRight()["id"].toString()
                                                    : answer.getLeft().type().section(':', 1, 1).trimmed();
                if (id.isEmpty())
                    return Logger::error("unlike", "Something went wrong, cannot unlike song with OG url = " + url);
                _game.facebookInterface->unlikeOnFacebookAction(id);
            }));
    }
    _game.trackerManager->logEvent(AnalyticsConstants::MOVIE_UNLIKED_ON_BACKEND_EVENT, tracked);
    tellServer(object.getBackEndLikeId(), false);
    _game.profileController->updateUserWithUnLike(object.getBackEndLikeId());
}

// One after the other, as the last one counts, and the network may bring two in another order.
void LikeManager::tellServer(const QString &id, bool isLiked) {
    // While a call for this film runs, only the latest wish is noted, and the running call's
    // `goOn` deals with it.
    if (const auto running = _underWay.find(id); running != _underWay.end()) {
        running->second = isLiked;
        return;
    }
    _underWay[id] = isLiked;
    const auto goOn = [=, this] {
        // The entry is taken out first, or the repeated call would find it and send nothing. Like
        // then unlike leaves false against the true that was sent, so an unlike follows; like,
        // unlike, like ends at true again and sends no more.
        if (const auto told = _underWay.extract(id); told && told.mapped() != isLiked)
            tellServer(id, told.mapped());
    };
    ServerCallManager &server = _game.serverCallManager;
    (server.*(isLiked ? &ServerCallManager::like : &ServerCallManager::unlike))({id}, _game.getUserId(), goOn);
}
