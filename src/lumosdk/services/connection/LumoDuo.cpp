/*
 * Holds a contact's state, its user and the identifiers of both sides, and reads the other side's
 * address out of its identifier. A contact and its user refer to each other, so removal has to
 * undo both sides.
 */
#include "lumosdk/services/connection/LumoDuo.h"

#include "lumosdk/core/RecordClass.h"
#include "lumosdk/datastore/Store.h"
#include "lumosdk/services/chat/LumoChat.h"
#include "lumosdk/services/user/LumoUser.h"

const RecordClass LumoDuo::CLASS{
    "com.orbwell.lumosdk.services.connection.duo::LumoDuo",
    &LumoConnection::CLASS,
    {
        field("_contactState", &LumoDuo::_contactState, {"state"}),
        field("_viaMeIdentifier", &LumoDuo::_viaMeIdentifier),
        field("_viaUserIdentifier", &LumoDuo::_viaUserIdentifier),
        field("_user", &LumoDuo::_user),
        field("_email", &LumoDuo::_email),
        field("_phoneNumber", &LumoDuo::_phoneNumber),
        field("_facebookId", &LumoDuo::_facebookId),
    },
};

// A contact without a chat counts as having a conversation; only a chat with no latest message
// does not.
bool LumoDuo::hasConversation() const {
    return !chat() || chat()->latestMessage();
}

void LumoDuo::setUser(LumoUser &user) {
    changeProperty(_user, &user);
}

// `phoneNumber_123` sets the phone number to `123`. The other addresses stay, so a later change to
// `lumoId_7`, which matches no kind, loses nothing.
void LumoDuo::setViaUserIdentifier(const QString &identifier) {
    if (!changeProperty(_viaUserIdentifier, identifier))
        return;
    const std::pair<QLatin1StringView, QString &> kinds[] = {
        {QLatin1StringView(EMAIL_PREFIX), _email},
        {QLatin1StringView(PHONE_NUMBER_PREFIX), _phoneNumber},
        {QLatin1StringView(FACEBOOK_PREFIX), _facebookId},
    };
    for (const auto &[prefix, identity] : kinds)
        if (identifier.startsWith(prefix))
            identity = identifier.mid(prefix.size());
}

// The user lets go of the contact before the record itself is removed.
void LumoDuo::remove() {
    if (_user) {
        _user->removeDuo(*this);
        Store::instance().updateModel(*_user);
    }
    LumoConnection::remove();
}
