#pragma once
#include "lumosdk/services/connection/LumoConnection.h"

// A conversation of several people.
class LumoGroup final : public LumoConnection {
public:
    using Users = std::vector<LumoUser *>;
    static const RecordClass CLASS;

    using LumoConnection::LumoConnection;
    const RecordClass &recordClass() const override { return CLASS; }
    QStringList path() const override { return {"group", id()}; }
    // Only for those who are in it.
    bool hasConversation() const override;

    const QString &topic() const { return _topic; }
    const QString &pictureUrl() const { return _pictureUrl; }
    bool isPublic() const { return _isPublic; }
    // What the signed-in user may do.
    bool canAddMembers() const { return _canAddMembers; }
    bool canSetNotifSetting() const { return _canSetNotifSetting; }
    bool canEditTopic() const { return _canEditTopic; }

    const Users &users() const { return _users; }
    // Those who are invited and have no account yet; see `LumoDuo`.
    const QStringList &pendingIdentifiers() const { return _pendingIdentifiers; }
    int memberCount() const { return int(_users.size()) + int(_pendingIdentifiers.size()); }
    int nbSenders() const { return _nbSenders; }
    // Null when it is unknown.
    QString dateJoined(const LumoUser &user) const;

    void setTopic(const QString &topic) { changeProperty(_topic, topic); }
    void setUsers(const Users &users);

private:
    QString _topic, _pictureUrl;
    bool _canAddMembers = false, _canSetNotifSetting = false, _canEditTopic = false, _isPublic = false;
    int _nbSenders = 0;
    QJsonValue _dateJoined = QJsonObject(); // by the ids of the users
    Users _users;
    QStringList _pendingIdentifiers;
};
