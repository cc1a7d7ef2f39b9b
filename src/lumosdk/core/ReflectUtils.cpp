/*
 * Finds a record class by its name and makes records of a class that is known only at run time. A
 * table pairs each listed class with a function that creates such a record; it is built once, at
 * first use, and both lookups search it from the front. Code that reads stored rows asks for the
 * class first and then for a new record of it.
 */
#include "lumosdk/core/ReflectUtils.h"

#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/account/LumoMe.h"
#include "lumosdk/services/account/LumoReminder.h"
#include "lumosdk/services/app/LumoApp.h"
#include "lumosdk/services/chat/LumoAudioMessage.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/chat/LumoEventMessage.h"
#include "lumosdk/services/chat/LumoImageMessage.h"
#include "lumosdk/services/chat/LumoMusicMessage.h"
#include "lumosdk/services/chat/LumoStickerMessage.h"
#include "lumosdk/services/chat/LumoTextMessage.h"
#include "lumosdk/services/chat/LumoVideoMessage.h"
#include "lumosdk/services/chat/LumoYoutubeMessage.h"
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/services/facebook/LumoFacebookProfile.h"
#include "lumosdk/services/game/LumoMultiplayerGame.h"
#include "lumosdk/services/group/LumoGroup.h"
#include "lumosdk/services/login/LumoPotentialAccount.h"
#include "lumosdk/services/shop/LumoSubscription.h"
#include "lumosdk/services/shop/LumoSubscriptionItem.h"
#include "lumosdk/services/tracking/LumoTrackingEvent.h"
#include "lumosdk/services/user/LumoProfile.h"
#include "lumosdk/services/user/LumoVip.h"

namespace {

struct Kind {
    const RecordClass *recordClass;
    LumoModel *(*create)(const QString &id);
};

template <class T> LumoModel *createRecord([[maybe_unused]] const QString &id) {
    // Decided while compiling, so the call to the store is not even instantiated for a class that
    // can't be built from an id, such as an abstract one. Such a class can still be found by name,
    // but its function gives null.
    if constexpr (std::is_constructible_v<T, QString>)
        return &Store::instance().create<T>(id);
    else
        return nullptr;
}

// Class and creator come from the same T, so they can't get out of step. T needs a CLASS of its
// own; an inherited one would enter it under its base.
template <class... T> std::vector<Kind> kinds() {
    return {{&T::CLASS, createRecord<T>}...};
}

// Every record class of the SDK. What is missing here can't be read back from the database.
const std::vector<Kind> &allKinds() {
    static const auto ALL =
        kinds<LumoModel, LumoApp, LumoUser, LumoProfile, LumoVip, LumoMe, LumoAccount, LumoReminder,
              LumoPotentialAccount, LumoChat, LumoMessage, LumoDataMessage, LumoAudioMessage, LumoImageMessage,
              LumoVideoMessage, LumoEventMessage, LumoMusicMessage, LumoStickerMessage, LumoTextMessage,
              LumoYoutubeMessage, LumoConnection, LumoDuo, LumoGroup, LumoMultiplayerGame, LumoFacebookProfile,
              LumoShopItem, LumoSubscriptionItem, LumoSubscription, LumoTrackingEvent>();
    return ALL;
}

} // namespace

const RecordClass *ReflectUtils::getClassFromString(const QString &qualifiedName) {
    const auto found =
        std::ranges::find(allKinds(), qualifiedName, [](const Kind &kind) { return kind.recordClass->name; });
    return found == allKinds().end() ? nullptr : found->recordClass;
}

LumoModel *ReflectUtils::create(const RecordClass &recordClass, const QString &id) {
    // Compared by address, not by name, so the argument must be the CLASS object itself and not a
    // copy.
    const auto found = std::ranges::find(allKinds(), &recordClass, &Kind::recordClass);
    return found == allKinds().end() ? nullptr : found->create(id);
}
