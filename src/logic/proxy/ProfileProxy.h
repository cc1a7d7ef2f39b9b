#pragma once
#include "logic/records/ProfileDetails.h"
#include "platform/events/Signal.h"

#include <map>

// Profiles of players, good for half an hour.
class ProfileProxy {
public:
    static constexpr size_t MAX_STORED_PROFILE_DETAILS = 50;

    // None when it is missing or too old. Who will fetch it then says so, which makes room when there are many.
    std::shared_ptr<ProfileDetails> getProfileDetails(const QString &profileId, bool willFetch = false);
    void setProfileDetails(const std::shared_ptr<ProfileDetails> &details);
    Signal<const std::shared_ptr<ProfileDetails> &> updated; // with the latest one

    // What the server tells of the opponents in a profile, by their ids. None unless all of them are known.
    std::optional<std::map<QString, JsonReader>> getOpponentProfileDetailsList(const ProfileDetails &profile) const;
    void setOpponentProfileDetailsList(const JsonReader &detailsById);

private:
    template <class T> struct Entry {
        qint64 time;
        T value;
    };
    template <class T> static const T *fresh(const std::map<QString, Entry<T>> &entries, const QString &id);

    std::map<QString, Entry<std::shared_ptr<ProfileDetails>>> _profiles;
    std::map<QString, Entry<JsonReader>> _opponents;
};
