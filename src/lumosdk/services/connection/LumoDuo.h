#pragma once
#include "lumosdk/services/connection/LumoConnection.h"

class LumoUser;

// A contact of the signed-in user. Each side is known by an identifier: a prefix that says of which kind, and the rest.
class LumoDuo final : public LumoConnection {
public:
    static inline const QString CONTACT_STATE_REQUEST = "request"; // the other one has asked for it
    static inline const QString CONTACT_STATE_LIVE = "live";
    static inline const QString CONTACT_STATE_PENDING = "pending";
    static inline const QString CONTACT_STATE_BLOCKING = "blocking"; // by the signed-in user
    static constexpr auto ID_PREFIX = "lumoId_", EMAIL_PREFIX = "email_", PHONE_NUMBER_PREFIX = "phoneNumber_",
                          FACEBOOK_PREFIX = "facebookId_";
    static const RecordClass CLASS;

    using LumoConnection::LumoConnection;
    const RecordClass &recordClass() const override { return CLASS; }
    QStringList path() const override { return {"contact", "id", id()}; }
    bool hasConversation() const override;

    LumoUser *user() const override { return _user; }
    const QString &viaMeIdentifier() const { return _viaMeIdentifier; }
    const QString &viaUserIdentifier() const { return _viaUserIdentifier; }
    // What the identifiers of the other one have told so far.
    const QString &email() const { return _email; }
    const QString &phoneNumber() const { return _phoneNumber; }
    const QString &facebookID() const { return _facebookId; }
    bool startedByOtherUser() const { return _contactState == CONTACT_STATE_REQUEST; }
    bool isBlocking() const { return _contactState == CONTACT_STATE_BLOCKING; }

    void setUser(LumoUser &user);
    void setViaMeIdentifier(const QString &identifier) { changeProperty(_viaMeIdentifier, identifier); }
    void setViaUserIdentifier(const QString &identifier);
    void setState(const QString &state) { changeProperty(_contactState, state); }
    void remove() override;

private:
    QString _contactState = CONTACT_STATE_LIVE, _viaMeIdentifier, _viaUserIdentifier;
    LumoUser *_user = nullptr;
    QString _email, _phoneNumber, _facebookId;
};
