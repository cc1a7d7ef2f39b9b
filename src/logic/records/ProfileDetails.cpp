/*
 * Builds a player's profile from one server answer and then keeps the list of likes current. Likes
 * arrive in pages through updateWithSongData or singly through updateWithLike, and both go through
 * addLike, which keeps a movie id from entering twice. The total numberOfLikes starts with the
 * count in the profile; pages leave it alone, and only single likes and unlikes move it.
 */
#include "logic/records/ProfileDetails.h"

#include "logic/managers/AnalyticsConstants.h"
#include "logic/managers/ITrackerManager.h"

#include <QJsonArray>

namespace {

QString locationOf(const JsonReader &place) {
    return OpponentDetails::computeLocation(place.text("city"), place.text("region"), place.text("country"));
}

} // namespace

// A profile that does not say whether it can be challenged counts as one that can. The
// compatibility is rounded and capped at 100.
ProfileDetails::ProfileDetails(const JsonReader &json, const QString &userId)
    : id(json.text("id"))
    , name(json.text("name"))
    , facebookId(json.text("fuid"))
    , location(locationOf(json.object("location")))
    , isOnline(json.object("onlineStatus").flag("isOnline"))
    , canBeChallenged(!json.isSent("canBeChallenged") || json.flag("canBeChallenged"))
    , lastOnline(json.object("onlineStatus").int64("lastOnline"))
    , acceptanceRate(json.real("acceptanceRate"))
    , musicCompatibility(std::min(loose::int32(json.real("musicCompatibility") + 0.5), 100))
    , highScore(json.int32("highScore"))
    , weeklyHighScore(json.int32("weeklyHighScore"))
    , achievements(json.objects("achievements"))
    , numberOfLikes(int(json.value("likes").toArray().size()))
    , _description(json.text("description")) {
    for (const JsonReader &opponent : json.objects("opponents"))
        if (opponent.text("id") != userId)
            opponents.push_back(std::make_shared<OpponentDetails>(opponent));
    // Keyed by playlist id; a playlist without an entry keeps its count of 0.
    const JsonReader sent = json.object("sentPlaylists");
    for (const JsonReader &playlist : json.objects("playlists")) {
        const auto &genre = playlists.emplace_back(std::make_shared<Genre>(playlist));
        sent.update(genre->sentNumber, genre->id);
    }
}

void ProfileDetails::setDescription(const QString &description, ITrackerManager &tracker) {
    // The exchange stores the new text and hands back the old one, so saving the same words again
    // logs no event.
    if (std::exchange(_description, description) != description)
        tracker.logEvent(AnalyticsConstants::CHANGE_PROFILE_DESCRIPTION_EVENT);
}

int ProfileDetails::getAchievementsEarned() const {
    return int(std::ranges::count_if(achievements, [](const JsonReader &each) { return each.flag("completed"); }));
}

std::vector<std::shared_ptr<Genre>> ProfileDetails::getBestPlaylistInCommon() {
    // Sorts the member itself, so the order of playlists changes for its other users too. Those
    // with equal points keep their order. Of 7 playlists the first 5 are returned, of 3 all.
    std::ranges::stable_sort(playlists, std::greater(), [](const auto &genre) { return genre->user_xp; });
    return {playlists.begin(), playlists.begin() + std::min<qsizetype>(playlists.size(), MAX_BEST_PLAYLIST)};
}

bool ProfileDetails::getHasReachedSongListEnd(const QString &mode) const {
    // Any mode other than the common one is answered for the full list.
    return mode == COMMON_LIKES_MODE ? hasReachedCommonSongEnd : hasReachedSongListEnd;
}

void ProfileDetails::updateWithSongData(const JsonReader &page) {
    bool isNew = false;
    // The |= runs addLike for each movie of the page; a short-circuiting || would stop adding
    // after the first new one.
    for (const JsonReader &movie : page.objects("data"))
        isNew |= addLike(std::make_shared<const Movie>(movie));
    ++pagingNumber;
    // After the last one comes an empty page, or the same once more.
    hasReachedSongListEnd = hasReachedCommonSongEnd = !isNew;
}

bool ProfileDetails::addLike(const std::shared_ptr<const Movie> &movie) {
    if (std::ranges::any_of(likes, [&](const auto &known) { return known->id == movie->id; }))
        return false;
    likes.push_back(movie);
    return true;
}

void ProfileDetails::updateWithLike(const std::shared_ptr<const Movie> &movie) {
    // A movie that is already in the list adds 0, so liking it twice counts once.
    numberOfLikes += addLike(movie);
}

void ProfileDetails::updateWithUnLike(const QString &likeId) {
    const auto liked = std::ranges::find(likes, likeId, [](const auto &each) { return each->getBackEndLikeId(); });
    // The count falls only together with a movie that is really removed, so a repeated unlike
    // changes nothing.
    if (liked == likes.end())
        return;
    likes.erase(liked);
    --numberOfLikes;
}
