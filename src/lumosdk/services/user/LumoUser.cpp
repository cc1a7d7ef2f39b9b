/*
 * Ties a user to a profile and to the contacts that the signed-in user has with them. Questions
 * about chat and blocking go to the one contact that defaultDuo() picks, those about addresses to
 * the profile, and each has an answer when its source is missing.
 */
#include "lumosdk/services/user/LumoUser.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/services/user/LumoProfile.h"

const RecordClass LumoUser::CLASS{
    "com.orbwell.lumosdk.services.user::LumoUser",
    &LumoModel::CLASS,
    {
        field("_profile", &LumoUser::_profile),
        field("_hasVip", &LumoUser::_hasVip),
        field("deleted", &LumoUser::_deleted, {"isDeleted"}),
        field("_duos", &LumoUser::_duos),
    },
};

// Takes the first contact with an account at both ends. An empty identifier on their side counts
// if the user is no placeholder, an empty one on mine always does; a contact made through an email
// address is passed over.
LumoDuo *LumoUser::defaultDuo() const {
    const auto isAccount = [](const QString &identifier) { return identifier.startsWith(LumoDuo::ID_PREFIX); };
    const auto found = std::find_if(_duos.begin(), _duos.end(), [&](const LumoDuo *duo) {
        const QString &theirs = duo->viaUserIdentifier(), &mine = duo->viaMeIdentifier();
        return (theirs.isEmpty() ? isLumoUserCreated() : isAccount(theirs)) && (mine.isEmpty() || isAccount(mine));
    });
    return found == _duos.end() ? nullptr : *found;
}

LumoChat *LumoUser::chat() const {
    const LumoDuo *duo = defaultDuo();
    return duo ? duo->chat() : nullptr;
}

bool LumoUser::blocking() const {
    const LumoDuo *duo = defaultDuo();
    return duo && duo->isBlocking();
}

bool LumoUser::hasEmail(const QString &email) const {
    return _profile && _profile->hasEmail(email);
}

bool LumoUser::hasPhoneNumber(const QString &number) const {
    return _profile && _profile->hasPhoneNumber(number);
}

// Links both directions. A profile given to two users points back to the later one.
void LumoUser::setProfile(LumoProfile &profile) {
    profile._user = this; // no news of the profile, so its state stays
    changeProperty(_profile, &profile);
}

bool LumoUser::addDuo(LumoDuo &duo) {
    return changeIterableProperty(_duos, {&duo});
}

void LumoUser::removeDuo(LumoDuo &duo) {
    // Works on a copy, so that the change to the list goes through changeIterableProperty().
    auto others = _duos;
    std::erase(others, &duo);
    changeIterableProperty(_duos, others, true);
}
