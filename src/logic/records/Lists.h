#pragma once
#include <memory>
#include <vector>

class Friend;
class Genre;
class LumoProfile;
class LumoUser;
class Movie;
class OpponentDetails;
class PvPStatus;
class PvPWeeklyStats;
struct PowerUp;

// Lists of records are shared: a list may grow while a screen shows it, and a screen can tell whether it was handed
// the very same list again.
template <class Record> using SharedList = std::shared_ptr<std::vector<std::shared_ptr<Record>>>;
template <class Record> SharedList<Record> emptyList() {
    return std::make_shared<std::vector<std::shared_ptr<Record>>>();
}

using ChallengeList = SharedList<PvPStatus>;
using FriendList = SharedList<Friend>;
using GenreList = SharedList<Genre>;
using MovieList = SharedList<Movie>;
using OpponentList = SharedList<OpponentDetails>;
using PowerUpOffers = SharedList<PowerUp>;
using WeeklyStatsList = SharedList<PvPWeeklyStats>;
using PeerList = std::shared_ptr<std::vector<LumoProfile *>>;
