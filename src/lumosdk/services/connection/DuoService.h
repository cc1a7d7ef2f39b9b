#pragma once
#include "lumosdk/services/connection/LumoDuo.h"
#include "lumosdk/utils/Future.h"

#include <set>

// The contacts of the signed-in user, and those that the platform suggests.
class DuoService {
public:
    using Users = std::vector<LumoUser *>;

    static DuoService &instance();

    std::vector<LumoDuo *> getCachedDuos() const;
    // By the id of the other user; none when the contact is only known by an address.
    LumoDuo *getCachedDuoById(const QString &userId) const;

    // In the order in which they first came.
    const Users &suggestedContacts() const { return _suggestedContacts; }
    bool isUserSuggested(const LumoUser &user) const;
    // The number may be known before the list.
    int suggestedContactsCount() const { return _suggestedContactsCount; }
    void setSuggestedContactsCount(int count);
    Future<Users> fetchSuggestedContacts();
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
    Users takeSuggestions(const QJsonObject &answer);

    Users _suggestedContacts;
    int _suggestedContactsCount = 0;
    std::set<QString> _asked; // users who have come without a name
    QStringList _toAsk;
};
