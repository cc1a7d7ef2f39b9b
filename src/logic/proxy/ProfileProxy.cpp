/*
 * Keeps two maps by player id, one of whole profiles and one of raw details about opponents, and
 * stamps each entry with the wall time at which it is stored. Reads go through one age check, so
 * an old entry counts as absent, though it stays in its map until it is overwritten or both maps
 * are emptied.
 */
#include "logic/proxy/ProfileProxy.h"

#include "platform/World.h"

namespace {
constexpr qint64 LIFETIME = 1800'000; // milliseconds
}

template <class T> const T *ProfileProxy::fresh(const std::map<QString, Entry<T>> &entries, const QString &id) {
    const auto found = entries.find(id);
    return found != entries.end() && World::current().clock.wallTime() - found->second.time < LIFETIME
               ? &found->second.value
               : nullptr;
}

std::shared_ptr<ProfileDetails> ProfileProxy::getProfileDetails(const QString &profileId, bool willFetch) {
    // With 51 profiles stored, the next call that will fetch empties both maps. This comes before
    // the lookup, so such a call finds nothing, even if the profile was fresh.
    if (willFetch && _profiles.size() > MAX_STORED_PROFILE_DETAILS) {
        _profiles.clear();
        _opponents.clear();
    }
    const auto *profile = profileId.isEmpty() ? nullptr : fresh(_profiles, profileId); // one may have come without id
    return profile ? *profile : nullptr;
}

void ProfileProxy::setProfileDetails(const std::shared_ptr<ProfileDetails> &details) {
    _profiles[details->id] = {World::current().clock.wallTime(), details};
    updated.dispatch(details);
}

std::optional<std::map<QString, JsonReader>>
ProfileProxy::getOpponentProfileDetailsList(const ProfileDetails &profile) const {
    std::map<QString, JsonReader> known;
    for (const auto &opponent : profile.opponents) {
        const JsonReader *details = fresh(_opponents, opponent->id);
        // One opponent who is missing or too old spoils the whole list, while a profile without
        // opponents gives an empty map.
        if (!details)
            return std::nullopt;
        known[opponent->id] = *details;
    }
    return known;
}

void ProfileProxy::setOpponentProfileDetailsList(const JsonReader &detailsById) {
    for (const QString &id : detailsById.all().keys())
        _opponents[id] = {World::current().clock.wallTime(), detailsById.object(id)};
}
