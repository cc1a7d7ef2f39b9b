#pragma once
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/utils/Future.h"

#include <set>

// The contacts of the signed-in user, and those that the platform suggests.
class DuoService {
public:
    using Users = std::vector<LumoUser *>;
    using Duos = std::vector<LumoDuo *>;
    // The ways to ask somebody to become a contact.
    static constexpr auto INVITE_TYPE_EMAIL = "INVITE_TYPE_EMAIL", INVITE_TYPE_FACEBOOK = "INVITE_TYPE_FACEBOOK",
                          INVITE_TYPE_PHONE_NUMBER = "INVITE_TYPE_PHONE_NUMBER",
                          INVITE_TYPE_USERNAME = "INVITE_TYPE_USERNAME", INVITE_TYPE_USERID = "INVITE_TYPE_USERID",
                          INVITE_TYPE_UNBLOCK = "INVITE_TYPE_UNBLOCK";

    static DuoService &instance();

    Duos getCachedDuos() const;
    // By the id of the other user; none when the contact is only known by an address.
    LumoDuo *getCachedDuoById(const QString &userId) const;
    // The people whom a list of contacts shows, and those whom the player has blocked.
    Users getCachedDisplayedContactList() const;
    Users getBlockedContactList() const;

    // What these bring is told with the next answer that is.
    Future<Duos> getDuos(bool includeChats = false, bool includeLastConnection = false);
    Future<Duos> getDuosFromIds(bool includeUserData, const QStringList &ids);
    // By an identifier of the other user; see `LumoDuo`. Succeeds without one when the platform makes none.
    Future<LumoDuo *> createDuoFromId(const QString &identifier, bool includeUserData = false);

    Future<QJsonObject> blockDuo(LumoDuo &duo) { return setBlocking(duo, true); }
    Future<QJsonObject> unblockDuo(LumoDuo &duo) { return setBlocking(duo, false); }

    // In the order in which they first came.
    const Users &suggestedContacts() const { return _suggestedContacts; }
    bool isUserSuggested(const LumoUser &user) const;
    // The number may be known before the list.
    int suggestedContactsCount() const { return _suggestedContactsCount; }
    void setSuggestedContactsCount(int count);
    Future<Users> fetchSuggestedContacts();
    // Only here, or for good.
    void removeSuggestedContact(const LumoUser &user);
    Future<QJsonObject> ignoreSuggestedContact(const LumoUser &user);
    Signal<const Users &> updatedSuggestedContacts;
    Signal<int> updatedSuggestedContactsCount;

    Future<QJsonObject> reportUser(const LumoUser &user, const QString &reason) const;

    // Takes a payload in. None without an id or a word about the other user.
    LumoDuo *processDuoData(const QJsonObject &payload);
    void deleteDuo(const QString &id) const;
    // For a log-out.
    void reset();

private:
    LumoUser *findUser(const QString &id);
    void fetchNames();
    Duos takeContacts(const QJsonValue &users, const QJsonValue &contacts);
    Future<QJsonObject> setBlocking(LumoDuo &duo, bool isBlocking);
    Users takeSuggestions(const QJsonObject &answer);

    Users _suggestedContacts;
    int _suggestedContactsCount = 0;
    std::set<QString> _asked; // users who have come without a name
    QStringList _toAsk;
};
